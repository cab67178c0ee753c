using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>Describes the player for campaign battles. All data come from the local profile, so the server isn't needed.</summary>
public static class CampaignPlayer
{
    private static LocalProfile profile => SocialUtils.player;

    /// <param name="hero">
    /// The hero for the battle. If the player doesn't have this hero yet, it gets the level and rank of their leading hero.
    /// </param>
    public static Matching.UserInfo Describe(HeroInfo hero)
    {
        var own = profile.GetHeroItem(hero.clientId) is { level: > 0 } joined ? joined : null;
        var leader = own ?? profile.GetHeroItem();
        WornItem[] gear = [.. own?.heroInventory.worn ?? []];
        return new()
        {
            id = LocalPlayerIds.UserId,
            battlePassiveSkills = profile.passiveSkills.data.skills ?? [],
            sharedModifiers = [.. FindBonuses()],
            hero = new Matching.HeroChoice
            {
                clientId = hero.clientId,
                level = int.Max(leader?.level ?? 1, 1),
                rank = int.Max(leader?.rank ?? 1, 1),
                skills = (own?.skills ?? new(profile.skills, new(), hero)).BuildBattleSkills(),
                talent = new((own?.skills.talent ?? hero.GetFirstTalent())?.clientId ?? 0, level: 1),
                gear = gear,
                forged = [.. profile.forged.Where(artifact => gear.Any(item => item.clientId == artifact.clientId))],
            }.AddPlayerSkins().Leave(UnlockedSlots.emptySlots),
        };
    }

    /// <summary>Returns the ids of the bonuses that the player's heroes have unlocked with their levels.</summary>
    private static IEnumerable<int> FindBonuses()
        => from hero in profile.heroes
           from bonus in hero.sharedModifiers
           where bonus.requiredLevel <= hero.level
           select bonus.clientId;
}
