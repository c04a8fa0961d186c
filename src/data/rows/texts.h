#pragma once

#define ROWS "data/rows/texts.inc"
#include "data/rows/declare.inc"
