using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>
/// The player. What they do is asked of the game server, and only its answers change the profile: nothing is foreseen here, so nothing
/// has to be taken back. Callbacks come when the profile shows what has changed.
/// </summary>
public sealed class LocalProfile : LocalUser
{
    /// <summary>Whom they lead from now on. No match waits until the server knows it.</summary>
    public void SelectHero(int clientId)
    {
        if (heroClientId == clientId) return;
        heroClientId = clientId;
        if (serverUserId != 0) NetworkManager.SaveHero(clientId);
    }

    public void SetAvatar(int index, Action<ResponseData<SaveAvatarResponseTO>>? callback = null)
        => Change(answer => NetworkManager.SaveAvatar(index, answer), Mask.Avatars, callback);

    public void SetAvatarBorder(int index, Action<ResponseData<SaveAvatarBorderResponseTO>>? callback = null)
        => Change(answer => NetworkManager.SaveAvatarBorder(index, answer), Mask.Avatars, callback);

    public void SetEmotion(int heroId, int slotId, int emotionId, Action<ResponseData<ModelTO>>? callback = null)
        => Change(answer => NetworkManager.SetEmotion(heroId, slotId, emotionId, answer), Mask.Heroes, callback);

    public void PutThingIntoSlot(int slotId, long thingId, Action<ResponseData<ModelTO>>? callback = null)
        => Change(answer => NetworkManager.PutThingIntoSlot(slotId, thingId, answer), Mask.Things, callback);

    /// <param name="edit">Gets a copy of what others see now.</param>
    public void UpdateSharedData(Action<ProfileSharedData> edit, Action<ResponseData<ModelTO>>? callback = null)
    {
        var data = new ProfileSharedData(sharedData.AsString());
        edit(data);
        Change(answer => NetworkManager.ProfileSetSharedData(data.AsString(), answer), Mask.SharedData, callback);
    }

    public void BuyHero(int heroId, Action<ResponseData<BuyHeroResponseTO>>? callback = null)
        => Change(answer => NetworkManager.BuyHero(heroId, answer), Mask.Resources | Mask.Heroes | Mask.Skills | Mask.LevelUps, callback);

    public void HeroLevelUp(ProfileHero hero, Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Change(answer => NetworkManager.Craft(hero.heroId, answer), Mask.Full, callback);

    public void SkillLevelUp(ProfileSkill skill, Action<ResponseData<ModelTO>>? callback = null)
        => Change(answer => NetworkManager.CraftSkill(skill.id, skill.level, answer), Mask.Resources | Mask.Skills, callback);

    /// <summary>The card takes the place of the one that lies there.</summary>
    public void SkillEquip(ProfileHero hero, ProfileSkill skill, int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => Change(answer => NetworkManager.SkillEquip(hero.heroId, skill.id, slotId, hero.skills.talentIndex, answer), Mask.Heroes, callback);

    public void SkillUnequip(ProfileHero hero, int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => Change(answer => NetworkManager.SkillUnequip(hero.heroId, slotId, hero.skills.talentIndex, answer), Mask.Heroes, callback);

    public void TalentEquip(ProfileHero hero, int talentIndex, Action<ResponseData<HeroSkillsSelectedTO>>? callback = null)
        => Change(answer => NetworkManager.TalentEquip(hero.heroId, talentIndex, answer), Mask.Heroes, callback);

    /// <summary>A level of a skill that works in all matches.</summary>
    public void UpgradePassiveSkill(int skill, int level, Action<ResponseData<ProfileResponseTO.PassiveTO>>? callback = null)
        => Change(answer => NetworkManager.UpgradePassiveSkill(skill, level, answer), Mask.Resources | Mask.Heroes | Mask.Passive, callback);

    /// <summary>Gives all such levels back.</summary>
    public void DowngradePassiveSkill(Action<ResponseData<ProfileResponseTO.PassiveTO>>? callback = null)
        => Change<ProfileResponseTO.PassiveTO>(NetworkManager.DowngradePassiveSkill, Mask.Resources | Mask.Heroes | Mask.Passive, callback);

    // Gifts and goods can hold anything.

    /// <param name="fairId">A card, a soul, a chapter of the campaign or whatever else the shop has.</param>
    public void Buy(long fairId, int count = 1, Action<ResponseData<FairBuyResponseTO>>? callback = null)
        => Change(answer => NetworkManager.BuyShopFair(fairId, answer, count), Mask.Full, callback);

    public void UseCargo(int index, Action<ResponseData<OpenCargoResponseTO>>? callback = null)
        => Change(answer => NetworkManager.OpenCargo(index, answer), Mask.Full, callback);

    public void UseAllCargoes(Action<ResponseData<OpenAllCargoesResponseTO>>? callback = null)
        => Change<OpenAllCargoesResponseTO>(NetworkManager.OpenCargoAll, Mask.Full, callback);

    public void OpenCampaignChest(int seasonId, int chestId, Action<ResponseData<OpenCampaignCargoResponseTO>>? callback = null)
        => Change(answer => NetworkManager.OpenCampaignChest(seasonId, chestId, answer), Mask.Full, callback);

    /// <summary>What is free a few times a day.</summary>
    public void TakePlacementReward(string name, Action<ResponseData<OpenCampaignCargoResponseTO>>? callback = null)
        => Change(answer => NetworkManager.TakePlacementReward(name, answer), Mask.Full, callback);

    /// <summary>Some steps of a hero's road, all of one rank.</summary>
    /// <param name="withPass">The rewards of the rank's pass, not the free ones.</param>
    public void TakeRoadRewards(ProfileHero hero, int rank, int[] steps, bool withPass,
        Action<ResponseData<HeroTrophyRoadClaimRewardTO>>? callback = null)
        => Change(answer => NetworkManager.ClaimHeroTrophyRoadReward(hero.heroId, rank, steps, withPass, answer), Mask.Full, callback);

    /// <param name="challenge">Its place in the event.</param>
    public void TakeCustomRulesStep(int groupId, int challenge, int step,
        Action<ResponseData<CustomRulesTakeRewardResponseTO>>? callback = null)
        => Change(answer => NetworkManager.TakeCustomRulesStep(groupId, challenge, step, answer), Mask.Full, callback);

    /// <summary>Spins the wheel of an activity, as often as the price is for.</summary>
    public void SpinRoulette(long activityId, int rouletteId, RollCostTO roll,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
    {
        var price = ProfileLiveActivities.ChoosePrice(roll, this);
        Change(answer => NetworkManager.SpinLiveActivityRoulette(activityId, rouletteId, roll.count, price, answer), Mask.Full, callback);
    }

    /// <param name="sourceId">Which of the things it is that are free a few times a day.</param>
    public void SpinRouletteForFree(long activityId, int rouletteId, int sourceId,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
        => Change(answer => NetworkManager.SpinLiveActivityRouletteForVideo(sourceId, activityId, nv: true, activityId, rouletteId, answer),
            Mask.Full, callback);
}
