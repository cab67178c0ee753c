using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Matches;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Gameplay;

/// <summary>
/// A small match in which a hero casts one skill again and again, where it hits most of those for whom it is: an army on its way, or a building,
/// out of which an army then marches if it is his own. Nobody plays there, and nobody hears it.
/// </summary>
public sealed class SkillShow : WindowComponent
{
    /// <summary>Seconds after which the skill has taken hold, and all begins anew.</summary>
    public const float Moment = 4.5f, Length = 14;

    /// <summary>So long before that moment it is cast on units, and on buildings.</summary>
    private const float ForUnits = 0.95f, ForPoints = 2.2f;

    /// <summary>What lies before the cast: enough to see who comes.</summary>
    private const float ShortPrelude = 0.8f;

    /// <summary>So much land is seen from left to right.</summary>
    private const float SeenWidth = 1100;

    /// <summary>How fast the view follows the skill.</summary>
    private const float Speed = 8;
    private const float Radius = 14;

    /// <summary>Where it is lower than this it is drawn smaller, numbers and all, but not too small.</summary>
    private const float LeastHeight = 440, Smallest = 0.6f;

    private const string Map = "maps/two-fords";

    /// <summary>Two buildings far from all towers.</summary>
    private const int Own = 0, Foreign = 2;
    private const int Army = 50, Garrison = 30;

    /// <summary>More than any skill costs.</summary>
    private const int Energy = 1000;

    private static readonly Vector2 lift = new(0, 40);

    /// <summary>These show what they can do only when enemies come.</summary>
    private static readonly SkillType[] forDefence
        = [SkillType.EvilSouls, SkillType.Invulnerability, SkillType.GrimHarvest, SkillType.ChargeTowers, SkillType.CastTower, SkillType.Magnet];

    private readonly GameplayComponent gameplay;
    private readonly Battle battle;
    private SlotSkillInfo card = null!;
    private Vector2? place;
    private Vector2 seen;
    private float start, time;
    private bool isHeard;

    public SkillShow(Pictures pictures)
    {
        gameplay = Add(new GameplayComponent(pictures, CreateMatch()));
        battle = gameplay.battle;
        battle.network.LoadHistoryPackages(ticks: int.MaxValue, []);
        battle.Start();
        battle.AdvanceTick(); // from now on there is a way back to the first one
    }

    protected override bool partsTakePointer => false;

    private SkillData skill => card.skillDescription!.skillResource!;

    private SkillFilterBase filter => skill.items.First(item => item.isSpendsEnergy).filter!;

    private bool isForPoints => filter is SkillPointsFilterBase;

    /// <summary>A building of his own hits those who come to it, or stands up to them.</summary>
    private bool isForAttackers => forDefence.Contains(skill.botSkill)
        || (skill.affectType == AffectType.Negative && filter is SkillPointsFilterBase { ownerFilter: PlayersFilter.Me });

    /// <summary>Some skills take their time.</summary>
    private float castTime => Moment - (isForPoints ? ForPoints : ForUnits) - skill.items.Max(item => item.modificators.Max(effect => effect.additionalActivationDelay));

    /// <param name="soon">For somebody who waits to see it: most of the way to the cast is left out, and they hear the first one.</param>
    public void SetSkill(SlotSkillInfo card, bool soon = false)
    {
        (this.card, isHeard) = (card, soon);
        start = soon ? castTime - ShortPrelude : 0;
        Begin();
    }

    protected override void ArrangeParts()
    {
        var factor = float.Clamp(size.y / LeastHeight, Smallest, 1);
        gameplay.scale = Vector2.one * factor;
        gameplay.Arrange(new(0, 0, size.x / factor, size.y / factor));
    }

    /// <summary>It rests while nobody looks.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window is { activeState: not ActiveState.Active } || !Application.isFocused) battle.Pause();
        else battle.Resume();
        if (battle.status != Battle.Status.Started || card == null) return;
        if (IsDue(castTime, elapsed)) Cast();
        if (IsDue(castTime + 0.5f, elapsed)) SendOn();
        time += elapsed;
        if (time >= Length) Begin();
    }

    /// <summary>The view comes near, and goes to where the skill is cast.</summary>
    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (place is { } cast) seen = Vector2.Lerp(seen, cast, 1 - MathF.Exp(-Speed * elapsed));
        var camera = gameplay.camera;
        camera.orthographicSize = SeenWidth * gameplay.size.y / gameplay.size.x / 2;
        camera.center = seen + lift;
    }

    protected override void DrawChildren(Painter painter)
    {
        if (window != null) painter.PushClip(new(0, 0, size.x, size.y), Radius);
        base.DrawChildren(painter);
        if (window != null) painter.PopClip();
    }

    protected override void DrawOver(Painter painter)
    {
        if (window != null) painter.Stroke(new(0, 0, size.x, size.y), Theme.outline, Theme.line, Radius);
    }

    private static BattleSetup CreateMatch()
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == Map)!;
        var parameters = new VL2.Managers.Multiplayer.Matching.Parameters { emulator = true, mapId = map.mapId };
        var match = MatchMaker.Seat(map, 1, parameters, new() { id = PeopleHere.UserId }, seat: 0);
        match.connectedPlayers[0].user.hero.skills = []; // whatever is shown lies in their first slot
        return MatchMaker.Create(map, match, parameters) with { mode = Battle.Mode.Replay | Battle.Mode.NoHUD };
    }

    /// <summary>Whatever the last cast has done is undone.</summary>
    private void Begin()
    {
        battle.network.RewindTo(0);
        place = null;
        seen = (battle.gameplay.points[Own].position + battle.gameplay.points[Foreign].position) / 2;
        battle.skills.AddCustomSkill(gameplay.actor!, skill, card, slotIndex: 0);
        Prepare();
        battle.network.RewindTo((long)(start / VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME));
        time = start;
    }

    private bool IsDue(float moment, float elapsed) => time <= moment && time + elapsed > moment;

    private void Prepare()
    {
        var (own, foreign) = (battle.gameplay.points[Own], battle.gameplay.points[Foreign]);
        own.SetOwner(gameplay.actor!);
        foreign.SetOwner(battle.players.players[1]);
        foreach (var point in new[] { own, foreign })
            if (filter is SkillPointsFilterBase { typeFilter: var types } && (types & point.type) == 0) Rebuild(point, types);
        if (isForPoints) foreign.garrison.value = Garrison;
        if (!isForPoints || isForAttackers) own.garrison.Add(Army); // should it fall, the skill would end with its player
        if (isForAttackers) Send(foreign, own);
        if (isForPoints) return;
        var isHelp = skill.affectType == AffectType.Positive;
        if (isHelp) Send(own, foreign);
        if (!isHelp || filter is SkillPlayersFilter) Send(foreign, own);
    }

    /// <summary>For a skill that needs another kind of building.</summary>
    private static void Rebuild(PointInfo point, PointInfo.Type types)
    {
        foreach (var type in new[] { PointInfo.Type.Tower, PointInfo.Type.Smithy })
            if ((types & type) != 0) point.baseModule.SetBuildingInfo(point.owner.buildings.Find(type, 1));
    }

    private void Cast()
    {
        List<Vector2> places = [battle.gameplay.points[Foreign].position, battle.gameplay.points[Own].position];
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) places.Add(unit.position);
        if (filter is SkillPlayersFilter) places.RemoveAt(0);
        place = places.MaxBy(at => filter.GetObjects(new(gameplay.actor!, skill, at))?.Count ?? 0);
        if (battle.skills.FindItemBySlotIndex(gameplay.actor!, 0)!.isInVain) LetOthersCast();
        gameplay.actor!.energy.AddEnergy(Energy);
        battle.skills.StartSkillForPlayer(gameplay.actor!, place.Value, skill, checkCooldown: false);
        if (isHeard) AudioManager.Play(skill.sfxOnUse);
        isHeard = false;
    }

    /// <summary>So that there is something to steal.</summary>
    private void LetOthersCast()
    {
        foreach (var player in battle.players.players)
        {
            if (player == gameplay.actor) continue;
            player.energy.AddEnergy(Energy);
            battle.skills.FindItemBySlotIndex(player, 0)?.ActivateElement(0, battle.gameplay.points[Foreign].position, isActivatedByPlayer: true, force: false, checkCooldown: false);
        }
    }

    /// <summary>To another building of his own, since some armies go nowhere else.</summary>
    private void SendOn()
    {
        var (own, other, caster) = (battle.gameplay.points[Own], battle.gameplay.points[Foreign], gameplay.actor!);
        if (!isForPoints) return;
        if (other.owner != caster && other.Obeys(caster))
        {
            other.garrison.Add(Army);
            other.garrison.Go(own, caster.CountToSend(other, 1), sender: caster);
        }
        if (own.position != place || own.owner != caster) return;
        if (!isForAttackers) other.SetOwner(own.owner);
        if (!isForAttackers || own.modificators.Any(effect => effect.isWaitingForOrder)) Send(own, other);
    }

    private void Send(PointInfo from, PointInfo to)
    {
        from.garrison.Add(Army);
        from.garrison.Go(to, Army);
    }
}
