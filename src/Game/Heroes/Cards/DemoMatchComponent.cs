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
/// Demonstrates a card or another topic in a small match. A picture covers the match until it is ready, and after it was played a few times.
/// </summary>
/// <param name="createMatch">Creates the match. Called on any thread.</param>
/// <param name="wordsHeight">The height of the text at the lower edge, such as the name of the card.</param>
public class DemoMatchComponent(Pictures pictures, Func<BattleSetup> createMatch, float wordsHeight = 0) : WindowComponent
{
    /// <summary>Seconds to wait before the match begins, in case the player selects something else at once.</summary>
    private const float StartDelay = 0.15f;

    /// <summary>Seconds after which the match begins even if it isn't prepared.</summary>
    private const float MaxStartDelay = 2;

    /// <summary>How many times the match is played. After that, it is closed to save CPU time.</summary>
    private const int Rounds = 3;

    /// <summary>The fade between the picture and the match, in seconds.</summary>
    private const float Fading = 0.3f;

    /// <summary>The size of the picture, relative to the height above the text.</summary>
    private const float PictureSize = 0.7f;

    private Task? preparation;
    private DemoMatch? show;
    private PictureId picture;
    private Func<Battle, IDemoScript>? plot;

    /// <summary>Whether the match still has to be started with the current script.</summary>
    private bool isWanted;
    private float waited, covered = 1;

    public override bool takesPointer => true;

    private bool isPlaying => show is { hasScript: true, rounds: < Rounds };

    /// <param name="picture">The picture that is shown before and after the match.</param>
    public void Play(PictureId picture, Func<Battle, IDemoScript> plot)
    {
        this.picture = picture;
        this.plot = plot;
        waited = 0;
        isWanted = true;
    }

    /// <summary>Plays a finished match again when the pointer enters.</summary>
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

    /// <summary>Draws the picture over the match while the match isn't played.</summary>
    protected override void DrawOver(Painter painter)
    {
        if (covered > 0 && plot != null)
        {
            painter.Fill(rect, Theme.hollow.WithAlpha(covered), DemoMatch.Radius);
            var area = rect with { height = size.y - wordsHeight };
            painter.DrawSunburst(rect, area.center, covered);
            var (side, color) = (area.height * PictureSize, Color.white.WithAlpha(covered));
            painter.Draw(painter.pictures.Get(picture), new(area.center.x - side / 2, area.center.y - side / 2, side, side), color, color);
        }
        painter.Stroke(rect, Theme.outline, Theme.line, DemoMatch.Radius);
    }

    /// <summary>Prepares the match in several steps, one per frame, so that no frame takes long.</summary>
    private void Prepare(float elapsed)
    {
        var width = size.x;
        preparation ??= LandPainter.Order(() => DemoMatch.Prepare(pictures, createMatch(), width));
        if (window is not { state: WindowState.Shown }) return;
        waited += elapsed;
        if (waited < (preparation.IsCompleted ? StartDelay : MaxStartDelay)) return;
        if (show == null)
        {
            show = AddPart(new DemoMatch(pictures, createMatch()));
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

/// <summary>Demonstrates a card.</summary>
internal sealed class CardDemoMatchComponent(Pictures pictures) : DemoMatchComponent(pictures, SkillDemoScript.CreateMatch, NameHeight)
{
    private const float NameHeight = 48;

    /// <param name="level">The skill at the level to show; null for the first level.</param>
    public void SetCard(DeckCard card, SlotSkillInfo? level = null)
        => Play(card.info.GetIconResource(IconSize.Large), battle => new SkillDemoScript(battle, level ?? card.skill));
}
