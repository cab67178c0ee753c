/*
 * Turns the toad's state in the battle into pictures and sounds, frame by frame. ToadView reads
 * the values in Update, hands them to its figure, countdown and tongue, and starts one-time
 * effects when a catch or a burst has a new tick. Only the figure is its child; the tongue,
 * countdown, slime and reach go into shared layers, so the toad's position is added to what they
 * are given. The tongue keeps what Show last received until Draw paints it, while the reach is
 * built once.
 */
using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Views;
using VL2.Views.Creatures;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Shows the toad with its tongue and its effects, and plays its sounds.</summary>
public sealed class ToadView : Node
{
    /// <summary>The distance within which the toad follows soldiers with its eyes.</summary>
    private const float SightRange = 620;

    private static readonly Spray splashes = new("creature/toad/slime")
    {
        maximum = 80, life = (0.7f, 1.3f), speed = (200, 620), direction = (15, 165), scale = (0.8f, 1.8f), angle = (0, 360), spin = (-300, 300),
        gravity = new(0, -1000), colorOverLife = new(new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly GameplayComponent root;
    private readonly Modules.Environment.Toad toad;
    private readonly ToadFigure figure;
    private readonly ToadTongue tongue;
    private readonly ToadCountdown countdown;
    private readonly Emitter splash;
    private MatchEventDetector lastCatch, lastBurst;

    public ToadView(GameplayComponent root, Modules.Environment.Toad toad)
    {
        (this.root, this.toad) = (root, toad);
        (position, depth) = (toad.config.position, toad.config.position.y);
        figure = Add(new ToadFigure(root.pictures, toad.config.idleSwitchPeriod));
        figure.onCroak += () => root.PlaySound("creature/toad-croak", null, position);
        tongue = root.layers.above.Add(new ToadTongue(root));
        countdown = root.layers.signs.Add(new ToadCountdown(root, position));
        root.layers.flat.Add(new ToadReach(root));
        splash = root.layers.above.Add(new Emitter(splashes));
    }

    protected override void Update(float elapsed)
    {
        var (battle, values) = (root.battle, toad.values);
        var isBursting = values.explodeDelayTimer > 0;
        // While bursting, the toad is fatter than a full one, whatever its count. Otherwise 30
        // units of 60 give 0.5; the lower limit of 1 prevents a division by zero.
        figure.fatness = isBursting ? 1.25f : (float)values.unitsCount / int.Max(toad.config.maxUnits, 1);
        // Must come before the unease is set, because the progress is computed from this number:
        // 10 bites left give about 0.09, and 0 gives 1.
        countdown.bites = ToadCountdown.Find(toad);
        figure.unease = countdown.progress;
        figure.isDizzy = values.explodeTimer > 0 && !isBursting;
        if (lastCatch.IsNew(battle, values.catchTick))
        {
            figure.Swallow();
            root.PlaySound("creature/toad-gulp", null, position);
        }
        if (lastBurst.IsNew(battle, values.explodeTick)) Burst();
        Attack(values);
    }

    private void Attack(in Modules.Environment.Toad.Values values)
    {
        var progress = toad.GetTongueProgress(root.battle.clock.timeSinceTick);
        // A target out of sight counts as no tongue at all: the mouth is shut, the tongue hidden,
        // and the eyes turn to soldiers instead.
        var isOut = progress > 0 && root.perception.IsVisible(values.targetPosition);
        figure.isOpen = isOut;
        figure.LookAt(isOut ? values.targetPosition - position : FindNearestSoldiers());
        // A unit id of 0 in the target is taken to mean that a soldier has been caught; his owner
        // then comes from the last catch.
        tongue.Show(position + figure.mouth, values.targetPosition, isOut ? progress : 0, hasCaughtUnit: values.targetId.unitId == 0,
            values.lastCaught);
    }

    private void Burst()
    {
        figure.Burst();
        splash.Emit(60, position + figure.mouth);
        root.buildingEffects.Change(position);
        root.PlaySound("creature/toad-burst", null, position);
    }

    /// <summary>The vector from the toad to the nearest visible soldiers; straight down if none are near.</summary>
    private Vector2 FindNearestSoldiers()
    {
        // Serves as both the default and the limit: only a soldier closer than its length of 620
        // replaces it, and each one found narrows the search.
        var nearest = new Vector2(0, -SightRange);
        foreach (var group in root.battle.units.groups)
            foreach (var unit in group.units)
            {
                var delta = unit.position - position;
                if (!unit.values.isDead && delta.magnitude < nearest.magnitude && root.perception.IsVisible(unit)) nearest = delta;
                break; // the first soldier stands for the whole group
            }
        return nearest;
    }
}

/// <summary>The toad's tongue. A caught soldier sticks to its tip.</summary>
internal sealed class ToadTongue(GameplayComponent root) : Node
{
    private const float Width = 13, Line = 5;

    private static readonly Color pink = Color.Parse("#e27a80"), dark = Color.Parse("#3d2a1e");

    /// <summary>
    /// Holds at most a soldier and the tongue's end. It is reused, so only as many entries as quads
    /// counts are valid.
    /// </summary>
    private readonly Quad[] end = new Quad[2];
    private Vector2 mouth, tip;
    private int quads;

    /// <param name="progress">How far the tongue is out, from 0 to 1.</param>
    /// <param name="caught">The index of the player who owns the soldier.</param>
    public void Show(Vector2 mouth, Vector2 target, float progress, bool hasCaughtUnit, int caught)
    {
        active = progress > 0;
        if (!active) return;
        (this.mouth, tip) = (mouth, Vector2.Lerp(mouth, target + new Vector2(0, 20), progress));
        quads = 0;
        if (hasCaughtUnit && root.battle.players.GetByIndex(caught) is { } owner)
        {
            var soldier = root.units.getSoldier(owner).GetMarchingFrame(orientation: 4, moment: progress, offset: 0, weapon: 0);
            // The soldier goes in before the tongue's end, which thus follows him in the painted
            // list. His angle grows with the progress, to 100 at half way.
            end[quads++] = soldier with
            {
                position = tip,
                angle = progress * 200,
                owner = owner.race.GetColors(owner.info).unitColor,
                color = Color.white,
            };
        }
        end[quads++] = new() { picture = root.pictures.Get("creature/toad/tongue"), position = tip, scale = Vector2.one, color = Color.white };
    }

    protected override void Draw(Painter painter)
    {
        // The dark line is 23 wide and goes first, so the pink one leaves a rim of 5 on both
        // sides.
        painter.Line([mouth, tip], dark, Width + 2 * Line);
        painter.Line([mouth, tip], pink, Width);
        painter.Draw(end.AsSpan(0, quads));
    }
}

/// <summary>Lights along the edge of the area in which the toad catches soldiers.</summary>
internal sealed class ToadReach : Node
{
    private const float Pause = 36;

    private static readonly Color color = Color.Parse("#e6e08a").WithAlpha(0.8f);

    public ToadReach(GameplayComponent root)
    {
        var lights = Add(new SpriteBatch());
        var picture = root.pictures.Get("effect/range");
        var zones = root.battle.map.zones.list.FindAll(zone => (zone.zoneType & ZoneType.Toad) != 0);
        foreach (var zone in zones)
            for (var i = 0; i < zone.points.Length; i++)
                Light(zone, zone.points[i], zone.points[(i + 1) % zone.points.Length]);

        void Light(MapZonesModule.ZoneInfo zone, Vector2 from, Vector2 to)
        {
            // Rounding fits the gaps to the edge: a length of 130 gets 4 lights, 32.5 apart. The
            // end corner is left to the next edge, which starts there.
            var count = MathF.Round(Vector2.Distance(from, to) / Pause);
            for (var step = 0; step < count; step++)
            {
                var position = Vector2.Lerp(from, to, step / count);
                // A place within another toad zone is not on the outer edge.
                if (!zones.Exists(other => other != zone && other.IsPointInside(position)))
                    lights.Add(new() { picture = picture, position = position, scale = Vector2.one, color = color });
            }
        }
    }
}
