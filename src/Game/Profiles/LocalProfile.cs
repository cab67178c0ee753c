using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Profiles;

/// <summary>
/// The player. What they do is asked of the game server, and only its answers change the profile: nothing is foreseen here, so nothing has to be
/// taken back. Callbacks come when the profile shows what has changed. Whoever wants to show what a call has brought starts a
/// <see cref="Rewards.Claim{T}"/>.
/// </summary>
public sealed partial class LocalProfile : LocalUser
{
    /// <summary>What others shall see, while the server hasn't answered yet.</summary>
    private ProfileSharedData? wantedData;

    /// <summary>What the player has of the hero whom they lead against others.</summary>
    public ProfileHero? leadingHero => GetHeroItem(HeroesManager.instance.leader.clientId);

    /// <summary>Chooses the hero whom the player leads from now on. No match waits until the server knows it.</summary>
    public void SelectHero(int clientId)
    {
        if (heroClientId == clientId) return;
        heroClientId = clientId;
        if (serverUserId != 0) NetworkManager.SaveHero(clientId);
    }

    public void SetAvatar(int index, Action<ResponseData<SaveAvatarResponseTO>>? callback = null)
        => NetworkManager.SaveAvatar(index, callback);

    public void SetAvatarBorder(int index, Action<ResponseData<SaveAvatarBorderResponseTO>>? callback = null)
        => NetworkManager.SaveAvatarBorder(index, callback);

    public void SetEmotion(int heroId, int slotId, int emotionId, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SetEmotion(heroId, slotId, emotionId, callback);

    // How a hero, their soldiers and their houses look from now on. The player has to have the look.

    public void SetSkinHeroIndex(int heroId, int skinIndex, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SaveHeroSkinIndex(heroId, skinIndex, callback);

    public void SetSkinUnitIndex(int heroId, int skinIndex, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SaveHeroUnitSkinIndex(heroId, skinIndex, callback);

    public void SetSkinBuildingIndex(int heroId, int skinIndex, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SaveHeroBuildingSkinIndex(heroId, skinIndex, callback);

    public void AddSocial(int networkId, string account, Action<ResponseData<ProfileSocialsResponseTO>>? callback = null)
        => NetworkManager.ProfileAddSocial(networkId, account, callback);

    public void RemoveSocial(int networkId, Action<ResponseData<ProfileSocialsResponseTO>>? callback = null)
        => NetworkManager.ProfileRemoveSocial(networkId, callback);

    public void PutThingIntoSlot(int slotId, long thingId, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.PutThingIntoSlot(slotId, thingId, callback);

    /// <summary>Changes what others see. Two choices can follow each other before the server answers, and the second one keeps the first.</summary>
    /// <param name="edit">Changes a copy of what others see now, or as soon as the server has heard it.</param>
    public void UpdateSharedData(Action<ProfileSharedData> edit, Action<ResponseData<ModelTO>>? callback = null)
    {
        var data = new ProfileSharedData((wantedData ?? sharedData).AsString());
        edit(data);
        wantedData = data;
        NetworkManager.ProfileSetSharedData(data.AsString(), answer =>
        {
            if (wantedData == data) wantedData = null;
            callback?.Invoke(answer);
        });
    }

    /// <summary>Puts a card into a slot, in place of the one that lies there.</summary>
    /// <param name="skillId">The number of a card that the player has, or of one that the hero lends them.</param>
    public void SkillEquip(ProfileHero hero, long skillId, int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SkillEquip(hero.heroId, skillId, slotId, hero.skills.talentIndex, callback);

    public void SkillUnequip(ProfileHero hero, int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SkillUnequip(hero.heroId, slotId, hero.skills.talentIndex, callback);

    public void TalentEquip(ProfileHero hero, int talentIndex, Action<ResponseData<HeroSkillsSelectedTO>>? callback = null)
        => NetworkManager.TalentEquip(hero.heroId, talentIndex, callback);

    /// <summary>
    /// Spins the wheel of an event as many times as the price pays for. If there aren't enough tokens, something else may pay for it.
    /// </summary>
    public void SpinRoulette(long activityId, int rouletteId, RollCostTO roll,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
    {
        var paysOtherwise = !this.CanSpend([roll.costTO ?? new()]) && roll.alternativeCostTO is { } other && this.CanSpend([other]);
        var price = paysOtherwise ? SpinPriceType.ALTERNATIVE : SpinPriceType.DEFAULT;
        NetworkManager.SpinLiveActivityRoulette(activityId, rouletteId, roll.count, price, callback);
    }

    /// <param name="sourceId">The number of a thing that is free a few times a day.</param>
    public void SpinRouletteForFree(long activityId, int rouletteId, int sourceId,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
        => NetworkManager.SpinLiveActivityRouletteForVideo(sourceId, activityId, nv: true, activityId, rouletteId, callback);
}
