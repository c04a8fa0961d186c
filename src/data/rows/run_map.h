#pragma once

#define ROWS "data/rows/run_map.inc"
#include "data/rows/declare.inc"
