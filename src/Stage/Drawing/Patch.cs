using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A place of the frame that changes by itself, and how it looks: two of the same number look the same.</summary>
internal readonly record struct Patch(SKRectI place, ulong look);
