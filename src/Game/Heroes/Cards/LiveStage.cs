using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>Shows what a card does, in a small match. Until that is ready one sees the card's picture, and also when it was seen often enough.</summary>
internal sealed class CardStage(Pictures pictures) : WindowComponent
{
    /// <summary>Seconds: whoever only passes by on the way to another card needn't see this one.</summary>
    private const float Patience = 0.15f;

    /// <summary>Who has waited so long sees the match, prepared or not.</summary>
    private const float LongestPatience = 2;

    /// <summary>So often it is cast for somebody who does nothing. Then the match ends, so that a page at rest costs nothing.</summary>
    private const int Rounds = 3;

    /// <summary>Seconds in which the picture makes way for the match.</summary>
    private const float Fading = 0.3f;

    /// <summary>The picture's share of the height that is left above the name of the card.</summary>
    private const float PictureSize = 0.7f;

    private const float NameHeight = 48;

    private Task? preparation;
    private SkillShow? show;
    private DeckCard? card;

    /// <summary>The match still has to begin with this card.</summary>
    private bool isWanted;
    private float waited, covered = 1;

    public override bool takesPointer => true;

    private bool isPlaying => show is { hasSkill: true, rounds: < Rounds };

    public void SetCard(DeckCard card) => (this.card, waited, isWanted) = (card, 0, true);

    /// <summary>Whoever comes back to it wants to see it once more.</summary>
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

    /// <summary>The picture lies over the match, whose first frames take longest.</summary>
    protected override void DrawOver(Painter painter)
    {
        var place = new Rect(0, 0, size.x, size.y);
        if (covered > 0 && card != null)
        {
            painter.Fill(place, Theme.hollow.WithAlpha(covered), SkillShow.Radius);
            var room = place with { height = size.y - NameHeight };
            painter.DrawSunburst(place, room.center, covered);
            var (side, color) = (room.height * PictureSize, Color.white.WithAlpha(covered));
            painter.Draw(painter.pictures.Get(card.info.GetIconResource(IconSize.Large)), new(room.center.x - side / 2, room.center.y - side / 2, side, side), color, color);
        }
        painter.Stroke(place, Theme.outline, Theme.line, SkillShow.Radius);
    }

    /// <summary>One step in each frame, so that none takes long.</summary>
    private void Prepare(float elapsed)
    {
        var width = size.x;
        preparation ??= Task.Run(() => SkillShow.Prepare(pictures, width));
        if (window is not { state: WindowState.Shown }) return;
        waited += elapsed;
        if (waited < (preparation.IsCompleted ? Patience : LongestPatience)) return;
        if (show == null)
        {
            show = AddPart(new SkillShow(pictures));
            return;
        }
        isWanted = false;
        show.SetSkill(card!.skill, soon: true);
    }

    private void Close()
    {
        RemovePart(show!);
        show = null;
    }
}
