// What every test sees.
#pragma once

#include "Precompiled.h"

#include <gtest/gtest.h>
