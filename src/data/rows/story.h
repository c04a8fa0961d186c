#pragma once

#define ROWS "data/rows/story.inc"
#include "data/rows/declare.inc"
