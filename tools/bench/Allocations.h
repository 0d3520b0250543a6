#pragma once

/// How often this program has called new.
long CountAllocations();
