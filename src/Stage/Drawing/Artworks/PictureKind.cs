using KX;

namespace Stage.Drawing;

/// <summary>Selects one of the variants that a picture file contains.</summary>
/// <param name="isStill">Without the moving parts, for callers that animate them at the picture's marks.</param>
/// <param name="moment">For animated pictures: the progress of the loop, from 0 to 1.</param>
/// <param name="movement">The class of the animation to use in the file; null for the usual one.</param>
/// <param name="color">Replaces <c>currentColor</c>, in SVG notation; null keeps the file's own.</param>
/// <param name="cover">The colour of what lies on the picture, such as snow; null for nothing.</param>
/// <param name="isPuppet">With separately movable limbs, including parts that are normally hidden, such as closed eyes.</param>
/// <param name="isOpen">Without its frame, extended to the file's <c>view</c>.</param>
/// <param name="part">Only the elements with this class, cropped to the <c>view</c> of that name; null for the whole picture.</param>
public readonly record struct PictureKind(
    bool isStill = false, float moment = 0, string? movement = null, string? color = null, Color? cover = null, bool isPuppet = false,
    bool isOpen = false, string? part = null);
