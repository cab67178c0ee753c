using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Profiles;

/// <summary>
/// The player's profile. Most methods only send a request, and the server's answer changes the profile before the callback is called. To show the
/// rewards of a request, use a <see cref="Rewards.Claim{T}"/>.
/// </summary>
public sealed partial class LocalProfile : LocalUser
{
    /// <summary>The shared data that was last sent to the server; null once the server has answered.</summary>
    private ProfileSharedData? wantedData;

    /// <summary>The player's progress with the hero for online matches.</summary>
    public ProfileHero? leadingHero => GetHeroItem(HeroesManager.instance.leader.clientId);

    /// <summary>Chooses the hero for online matches. The server is informed in the background.</summary>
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

    // The skins of a hero, their soldiers and their buildings. The player must own the skin.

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

    /// <summary>Changes the data that other players see. A second change before the server's answer includes the first one.</summary>
    /// <param name="edit">Edits a copy of the current data.</param>
    public void UpdateSharedData(Action<ProfileSharedData> edit, Action<ResponseData<ModelTO>>? callback = null)
    {
        var data = new ProfileSharedData((wantedData ?? sharedData).AsString());
        edit(data);
        wantedData = data;
        NetworkManager.ProfileSetSharedData(data.AsString(), response =>
        {
            if (wantedData == data) wantedData = null;
            callback?.Invoke(response);
        });
    }

    /// <summary>Puts a card into a slot, replacing the current one.</summary>
    /// <param name="skillId">The id of one of the player's cards, or of one of the hero's default ones.</param>
    public void SkillEquip(ProfileHero hero, long skillId, int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SkillEquip(hero.heroId, skillId, slotId, hero.skills.talentIndex, callback);

    public void SkillUnequip(ProfileHero hero, int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => NetworkManager.SkillUnequip(hero.heroId, slotId, hero.skills.talentIndex, callback);

    public void TalentEquip(ProfileHero hero, int talentIndex, Action<ResponseData<HeroSkillsSelectedTO>>? callback = null)
        => NetworkManager.TalentEquip(hero.heroId, talentIndex, callback);

    /// <summary>Spins an event's wheel as many times as the price includes. If the player can pay only the alternative price, it is used.</summary>
    public void SpinRoulette(long activityId, int rouletteId, RollCostTO roll,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
    {
        var paysOtherwise = !this.CanSpend([roll.costTO ?? new()]) && roll.alternativeCostTO is { } other && this.CanSpend([other]);
        var price = paysOtherwise ? SpinPriceType.ALTERNATIVE : SpinPriceType.DEFAULT;
        NetworkManager.SpinLiveActivityRoulette(activityId, rouletteId, roll.count, price, callback);
    }

    /// <param name="sourceId">The number of the <see cref="FreeUse"/> for the wheel.</param>
    public void SpinRouletteForFree(long activityId, int rouletteId, int sourceId,
        Action<ResponseData<RouletteDropItemResponseListTO>>? callback = null)
        => NetworkManager.SpinLiveActivityRouletteForVideo(sourceId, activityId, nv: true, activityId, rouletteId, callback);
}
