using Stage.Scene;
using Stage.Sounds;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>Makes the music tense while the player sees many soldiers march, and even more tense in moments of danger.</summary>
public sealed class AdaptiveMusic(GameplayComponent root) : Node
{
    private const int Marching = 1, Danger = 2;

    /// <summary>How many attackers of one building are a danger.</summary>
    private const int LargeAttack = 15;

    /// <summary>
    /// The player's side is in danger if it has less than this part of its fair share of all soldiers. In a match of two players, the limit is a
    /// third of all soldiers.
    /// </summary>
    private const float SmallShare = 2 / 3f;

    /// <summary>
    /// A small share of soldiers is only a danger if all players together have at least <see cref="MinSoldiers"/>, and if it lasts for more than
    /// <see cref="LongestDip"/> seconds.
    /// </summary>
    private const int MinSoldiers = 60;
    private const float LongestDip = 4;

    /// <summary>The last seconds of a timed match, which count as a moment of danger.</summary>
    private const float Ending = 30;

    /// <summary>Seconds for which the music stays tense after a danger, and after marches, so that it doesn't keep changing.</summary>
    private const float AfterDanger = 10, AfterMarches = 24;

    private float untilSafe, untilCalm;
    private float outnumberedTime;

    /// <summary>Own buildings to which a large attack is on its way.</summary>
    private readonly HashSet<PointInfo> threatened = [];
    private bool isAttacked;
    private int blows;

    private Battle battle => root.battle;

    /// <summary>Called when a building that the player can see is attacked or hit.</summary>
    public void OnBuildingHit(PointInfo point)
    {
        blows++;
        isAttacked |= threatened.Remove(point);
    }

    protected override void Update(float elapsed)
    {
        outnumberedTime = IsFewerThanOthers() ? outnumberedTime + elapsed : 0;
        (untilSafe, untilCalm) = battle.isOver ? (0, 0) : (untilSafe - elapsed, untilCalm - elapsed);
        if (battle.status == Battle.Status.Started && !battle.isOver)
        {
            if (IsInDanger()) (untilSafe, untilCalm) = (AfterDanger, AfterMarches);
            else if (IsReached(CountArmies())) untilCalm = AfterMarches;
        }
        Sound.tension = untilSafe > 0 ? Danger : untilCalm > 0 ? Marching : 0;
        (blows, isAttacked) = (0, false);
        FindThreatened();
    }

    protected override void OnDestroyed()
    {
        Sound.tension = 0;
        base.OnDestroyed();
    }

    private BattleParametersInfo.Audio.Item CountArmies()
    {
        var now = new BattleParametersInfo.Audio.Item { unitsInside = blows };
        foreach (var group in battle.units.groups)
        {
            if (!root.perception.IsVisible(group)) continue;
            now.groupsCount++;
            now.unitsInGroups += group.countWithoutDead;
            var (from, to) = (group.fromPoint.owner, group.toPoint.owner);
            if (!to.info.isNeutral && !battle.players.InAlliance(from, to)) now.pointsUnderAttack++;
        }
        return now;
    }

    private bool IsReached(in BattleParametersInfo.Audio.Item now)
    {
        foreach (var limit in battle.parameters.audio.variants)
            if (now.unitsInGroups >= limit.unitsInGroups && now.groupsCount >= limit.groupsCount
                && now.pointsUnderAttack >= limit.pointsUnderAttack && now.unitsInside >= limit.unitsInside) return true;
        return false;
    }

    private bool IsInDanger() => battle.gameMod.values.cooldown is > 0 and < Ending || outnumberedTime > LongestDip || isAttacked;

    /// <summary>
    /// Finds the player's buildings with a large attack on its way. Soldiers are counted before they arrive, because those who have entered a
    /// building can't be counted any more.
    /// </summary>
    private void FindThreatened()
    {
        foreach (var point in battle.gameplay.points)
        {
            var attackers = root.IsOwn(point.owner) ? point.fight.CountAttackers() : 0;
            if (attackers >= LargeAttack) threatened.Add(point);
            else if (attackers == 0) threatened.Remove(point);
        }
    }

    private bool IsFewerThanOthers()
    {
        var own = 0;
        var all = 0;
        var sides = 0f;
        foreach (var player in battle.players.players)
        {
            var isOwn = battle.players.InAllianceWithAnyLocalPlayer(player, includeSpectators: false);
            all += player.values.army.currentUnitsCount;
            if (!isOwn) continue;
            own += player.values.army.currentUnitsCount;
            sides++;
        }
        return all >= MinSoldiers && own < all * SmallShare * sides / battle.players.players.Length;
    }
}
