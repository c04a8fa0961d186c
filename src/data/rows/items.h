#pragma once

#define ROWS "data/rows/items.inc"
#include "data/rows/declare.inc"
