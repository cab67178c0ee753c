using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A place of the frame that changes by itself, with a number that stands for its look.</summary>
internal readonly record struct Patch(SKRectI place, ulong look);
