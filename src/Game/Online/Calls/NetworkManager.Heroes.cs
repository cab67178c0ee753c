/*
 * Sends the requests about owning, choosing, levelling and dressing heroes. The methods wrap their
 * ids in a transfer object, pass it to Call with an entry of Calls.Heroes, and deliver the answer
 * through the optional callback.
 */
using VL2.ServerApi;

namespace VL2.Online;

// Calls about heroes, their levels and their looks.
public sealed partial class NetworkManager
{
    public static void GetHeroesList(Action<ResponseData<HeroResponseTO>>? callback = null)
        => Call(Calls.Heroes.GetAll, callback);

    public static void GetCraftInfo(Action<ResponseData<CraftDataTO>>? callback = null) => Call(Calls.Heroes.GetPrices, callback);

    /// <summary>
    /// Sends no price, only the hero's id, so the cost has to be settled outside this request.
    /// </summary>
    public static void BuyHero(int heroId, Action<ResponseData<BuyHeroResponseTO>>? callback = null)
        => Call(Calls.Heroes.Buy, new BuyHeroTO { heroId = heroId }, callback);

    /// <summary>Chooses the hero of the next match.</summary>
    public static void SaveHero(int heroId, Action<ResponseData<BuyHeroResponseTO>>? callback = null)
        => Call(Calls.Heroes.Choose, new SetSkinTO { heroId = heroId }, callback);

    /// <summary>Raises a hero to the next level.</summary>
    public static void Craft(int heroId, Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Heroes.LevelUp, new IdTO { id = heroId }, callback);

    /// <summary>
    /// Shares SetSkinTO with the unit and building variants below. The object doesn't say which
    /// look is meant; only the entry of Calls.Heroes does.
    /// </summary>
    public static void SaveHeroSkinIndex(int heroId, int skinIndex, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Heroes.SetSkin, new SetSkinTO { heroId = heroId, skinIndex = skinIndex }, callback);

    public static void SaveHeroUnitSkinIndex(int heroId, int skinIndex, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Heroes.SetUnitSkin, new SetSkinTO { heroId = heroId, skinIndex = skinIndex }, callback);

    public static void SaveHeroBuildingSkinIndex(int heroId, int skinIndex, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Heroes.SetBuildingSkin, new SetSkinTO { heroId = heroId, skinIndex = skinIndex }, callback);

    /// <summary>
    /// Puts one emotion into one slot of one hero, so filling several slots takes a call for each.
    /// </summary>
    public static void SetEmotion(int heroId, int slotId, int emotionId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Heroes.SetEmotion, new SetEmotionTO { heroId = heroId, slotId = slotId, emotionId = emotionId }, callback);
}
