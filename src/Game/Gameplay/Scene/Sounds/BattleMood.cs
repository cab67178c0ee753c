using Stage.Scene;
using Stage.Sounds;
using VL2.Database;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>
/// Lets the music grow tense while the player sees armies march against each other, and more so while their own side is in danger.
/// </summary>
public sealed class BattleMood(GameplayComponent root) : Node
{
    private const int Marching = 1, Danger = 2;

    /// <summary>So many attackers of one building are a danger.</summary>
    private const int LargeAttack = 15;

    /// <summary>Who has less than this part of what would be fair is about to lose: between two, a third of all soldiers.</summary>
    private const float SmallShare = 2 / 3f;

    /// <summary>The last seconds of a timed match.</summary>
    private const float Ending = 30;

    /// <summary>For so many seconds a mood lasts at least, or the music would flicker.</summary>
    private const float ShortestMood = 10;

    private float sinceChange = ShortestMood;
    private int blows;

    private Battle battle => root.battle;

    /// <summary>Somebody has reached a building that isn't theirs.</summary>
    public void OnBlow() => blows++;

    protected override void Update(float elapsed)
    {
        sinceChange += elapsed;
        var tension = battle.status != Battle.Status.Started || battle.isOver ? 0
            : IsInDanger() ? Danger
            : IsReached(CountArmies()) ? Marching
            : 0;
        blows = 0;
        if (tension == Sound.tension || (sinceChange < ShortestMood && !battle.isOver)) return;
        (Sound.tension, sinceChange) = (tension, 0);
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
            if (from != to && !to.info.isNeutral) now.pointsUnderAttack++;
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

    private bool IsInDanger()
        => battle.gameMod.values.cooldown is > 0 and < Ending || IsFewerThanOthers()
            || battle.gameplay.points.Exists(point => point.fight.values.attackTimer > 0 && root.IsOwn(point.owner) && point.fight.CountAttackers() >= LargeAttack);

    private bool IsFewerThanOthers()
    {
        var (own, all, sides) = (0, 0, 0f);
        foreach (var player in battle.players.players)
        {
            var isOwn = battle.players.InAllianceWithAnyLocalPlayer(player, includeSpectators: false);
            all += player.values.army.currentUnitsCount;
            if (!isOwn) continue;
            own += player.values.army.currentUnitsCount;
            sides++;
        }
        return own < all * SmallShare * sides / battle.players.players.Length;
    }
}
