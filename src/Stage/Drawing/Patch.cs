using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An area of the frame that changes by itself, with a hash of its look.</summary>
internal readonly record struct Patch(SKRectI place, ulong look);
