#pragma once

// For those who handle rows of any kind. Rooms include the rows that they read.
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "data/rows/run_map.h"
#include "data/rows/story.h"
#include "data/rows/texts.h"
