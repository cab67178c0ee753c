using SkiaSharp;

namespace Stage.Drawing;

/// <summary>An area of the frame that can change alone, with a hash of its look.</summary>
internal readonly record struct RepaintRegion(SKRectI place, ulong look);
