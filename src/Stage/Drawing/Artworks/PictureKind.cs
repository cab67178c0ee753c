using KX;

namespace Stage.Drawing;

/// <summary>Which of the pictures that a file holds is meant.</summary>
/// <param name="isStill">Without the parts that move, for those who show them in motion where the picture's marks say.</param>
/// <param name="moment">Of a picture that moves by itself: 0 is the beginning of its round, 1 the end.</param>
/// <param name="movement">Which of several movements, by the class of its parts in the file; none for the usual one.</param>
/// <param name="color">For what is painted in <c>currentColor</c>, written as in the file; none for the file's own.</param>
/// <param name="cover">The colour of what has settled on it, such as snow; none for nothing.</param>
/// <param name="isPuppet">Ready to be moved part by part, with what is only seen then, such as closed eyes.</param>
/// <param name="isOpen">Without its frame, and as far around it as the file's <c>view</c> reaches.</param>
/// <param name="part">Only what has this class, as far as the <c>view</c> of this name reaches, without other parts that have views; none for
/// all.</param>
public readonly record struct PictureKind(
    bool isStill = false, float moment = 0, string? movement = null, string? color = null, Color? cover = null, bool isPuppet = false,
    bool isOpen = false, string? part = null);
