using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Matches;

/// <summary>The hero on a seat. When a player arrives, their hero jumps into the seat.</summary>
internal sealed class SeatFigureComponent : WindowComponent
{
    private const float JumpHeight = 460, JumpTime = 0.42f, Largest = 260, CrownSize = 48;

    private static readonly Spray paper = new("effect/confetti")
    {
        burst = 7, life = (0.8f, 1.6f), speed = (180, 520), direction = (-170, -10), scale = (0.5f, 0.9f), angle = (0, 360), spin = (-400, 400),
        gravity = new(0, 620), drag = 1.6f, colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly HeroFigure figure = new();
    private readonly ImageComponent crown = new() { picture = "icon/crown", active = false };
    private readonly Emitter[] party;

    /// <summary>Seconds since the jump began.</summary>
    private float inAir = JumpTime;

    public SeatFigureComponent()
    {
        Add(figure);
        Add(crown);
        party = [.. CelebrationComponent.colors.Select(color => Add(new Emitter(paper) { startColor = color }))];
    }

    /// <summary>Whether the player on this seat has won the last match.</summary>
    public bool isWinner
    {
        set
        {
            if (value && !crown.active) figure.Rejoice();
            crown.active = value;
        }
    }

    /// <param name="colorMode">The look of the figure, which is grey while the connection to its player is lost.</param>
    /// <param name="jumps">Whether the player has just arrived.</param>
    public void Seat(PictureId face, ColorMode colorMode, bool jumps)
    {
        var hasChanged = !figure.picture.isEmpty && figure.picture != face;
        figure.picture = face;
        figure.colorMode = colorMode;
        if (jumps) inAir = 0;
        else if (hasChanged) figure.motion.Hop();
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        figure.Arrange(new((size.x - side) / 2, size.y - side - FindHeight(), side, side));
        crown.Arrange(new((size.x - CrownSize) / 2, size.y - side - CrownSize / 2, CrownSize, CrownSize));
        foreach (var emitter in party) emitter.position = new(size.x / 2, size.y - side / 4);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (inAir >= JumpTime) return;
        inAir += elapsed;
        ArrangeParts();
        if (inAir >= JumpTime) Land();
    }

    private float FindHeight() => JumpHeight * (1 - MathF.Pow(MathF.Min(1, inAir / JumpTime), 2));

    private void Land()
    {
        Sound.Play("match/found");
        figure.motion.Hop();
        foreach (var emitter in party) emitter.Play();
        figure.Greet();
    }
}
