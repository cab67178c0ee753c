using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace VL2.Heroes;

/// <summary>An emotion with its name. Emotions that the player doesn't have are grey.</summary>
public sealed class EmotionItemComponent : ButtonComponent
{
    private const float FaceSize = 68, SignSize = 28;

    private readonly EmotionView view = new();
    private readonly TextComponent title = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ImageComponent sign = new();

    public EmotionItemComponent()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Column(4);
        padding = (8, 8, 8, 16);
        var place = Add(new Group().Height(FaceSize));
        place.Add(view);
        place.Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.Start));
        Add(title);
    }

    public override string description => $"button \"{title.text}\"";

    public EmotionInfo? emotion { get; private set; }

    /// <param name="color">The colour of the hero who would use the emotion.</param>
    /// <param name="isCarried">Whether the current hero has the emotion in a slot.</param>
    /// <param name="isPicked">Whether the player has selected the emotion to put it into a slot.</param>
    public void SetInfo(EmotionInfo emotion, Color color, bool isOwned, bool isCarried, bool isPicked)
    {
        if (this.emotion != emotion) view.SetInfo(emotion);
        this.emotion = emotion;
        title.SetText(emotion.GetTitle());
        view.colorMode = isOwned ? ColorMode.Normal : ColorMode.Grey;
        view.ownerColor = color;
        sign.picture = !isOwned ? "icon/lock" : isCarried ? "icon/check" : default;
        SetColor(isPicked ? Theme.accent : null);
    }

    public void Play() => view.Play(emotion!, null, playSounds: true);
}
