#pragma once

#define ROWS "data/rows/battle.inc"
#include "data/rows/declare.inc"
