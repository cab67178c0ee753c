using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Heroes;

/// <summary>
/// Shows what something does in a small match. A picture stands for the match until it is ready, and again when it was seen often enough.
/// </summary>
/// <param name="createMatch">Makes the match. It is called on any thread.</param>
/// <param name="wordsHeight">The height of what stands at the lower edge, such as the name of the card.</param>
public class LiveStage(Pictures pictures, Func<BattleSetup> createMatch, float wordsHeight = 0) : WindowComponent
{
    /// <summary>Seconds before the match begins: whoever only passes by on the way to something else needn't see it.</summary>
    private const float Patience = 0.15f;

    /// <summary>Seconds after which the match begins, prepared or not.</summary>
    private const float LongestPatience = 2;

    /// <summary>How often the match is shown to somebody who does nothing. Then it ends, so that a page at rest costs nothing.</summary>
    private const int Rounds = 3;

    /// <summary>Seconds in which the picture makes way for the match.</summary>
    private const float Fading = 0.3f;

    /// <summary>The picture's share of the height that is left above the words.</summary>
    private const float PictureSize = 0.7f;

    private Task? preparation;
    private SmallMatch? show;
    private PictureId picture;
    private Func<Battle, IPlot>? plot;

    /// <summary>Whether the match still has to begin with the current plot.</summary>
    private bool isWanted;
    private float waited, covered = 1;

    public override bool takesPointer => true;

    private bool isPlaying => show is { hasPlot: true, rounds: < Rounds };

    /// <param name="picture">The picture that stands for the match until it is ready.</param>
    public void Play(PictureId picture, Func<Battle, IPlot> plot)
    {
        this.picture = picture;
        this.plot = plot;
        waited = 0;
        isWanted = true;
    }

    /// <summary>Shows the match once more to whoever comes back to it.</summary>
    public override void OnPointerEntered(PointerEvent move)
    {
        base.OnPointerEntered(move);
        isWanted |= !isPlaying;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        covered = float.Clamp(covered + (isPlaying ? -elapsed : elapsed) / Fading, 0, 1);
        if (show?.rounds >= Rounds && covered == 1) Close();
        if (isWanted && size.x > 0) Prepare(elapsed);
    }

    /// <summary>Draws the picture over the match, whose first frames take longest.</summary>
    protected override void DrawOver(Painter painter)
    {
        if (covered > 0 && plot != null)
        {
            painter.Fill(rect, Theme.hollow.WithAlpha(covered), SmallMatch.Radius);
            var room = rect with { height = size.y - wordsHeight };
            painter.DrawSunburst(rect, room.center, covered);
            var (side, color) = (room.height * PictureSize, Color.white.WithAlpha(covered));
            painter.Draw(painter.pictures.Get(picture), new(room.center.x - side / 2, room.center.y - side / 2, side, side), color, color);
        }
        painter.Stroke(rect, Theme.outline, Theme.line, SmallMatch.Radius);
    }

    /// <summary>Prepares the match, one step in each frame, so that none takes long.</summary>
    private void Prepare(float elapsed)
    {
        var width = size.x;
        preparation ??= LandPainter.Order(() => SmallMatch.Prepare(pictures, createMatch(), width));
        if (window is not { state: WindowState.Shown }) return;
        waited += elapsed;
        if (waited < (preparation.IsCompleted ? Patience : LongestPatience)) return;
        if (show == null)
        {
            show = AddPart(new SmallMatch(pictures, createMatch()));
            return;
        }
        isWanted = false;
        show.Play(plot!(show.battle), soon: true);
    }

    private void Close()
    {
        RemovePart(show!);
        show = null;
    }
}

/// <summary>Shows what a card does.</summary>
internal sealed class CardStage(Pictures pictures) : LiveStage(pictures, SkillPlot.CreateMatch, NameHeight)
{
    private const float NameHeight = 48;

    /// <param name="level">The card's level; the first one when it doesn't matter.</param>
    public void SetCard(DeckCard card, SlotSkillInfo? level = null)
        => Play(card.info.GetIconResource(IconSize.Large), battle => new SkillPlot(battle, level ?? card.skill));
}
