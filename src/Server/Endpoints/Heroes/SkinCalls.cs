using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Sets the looks of heroes, their soldiers and their buildings, and the emotions that heroes can show.</summary>
public static class SkinCalls
{
    /// <summary>How many emotions a hero can have. The client shows the same number of slots.</summary>
    private const int EmotionSlots = 6;

    public static void SetHeroSkin(CallContext context, SetSkinTO request) => Wear(context, GiftType.SkinHero, request);

    public static void SetUnitSkin(CallContext context, SetSkinTO request) => Wear(context, GiftType.SkinHeroUnit, request);

    public static void SetBuildingSkin(CallContext context, SetSkinTO request) => Wear(context, GiftType.SkinHeroBuilding, request);

    public static void SetEmotion(CallContext context, SetEmotionTO request)
    {
        var hero = context.GetHero(request.heroId);
        if (request.slotId is < 0 or >= EmotionSlots) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such slot");
        if (request.emotionId != 0 && !context.HasEmotion(request.emotionId))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player doesn't have this emotion");
        if (hero.emotions.Length <= request.slotId) Array.Resize(ref hero.emotions, request.slotId + 1);
        if (request.emotionId != 0 && Array.IndexOf(hero.emotions, request.emotionId) is >= 0 and var place)
            hero.emotions[place] = hero.emotions[request.slotId]; // the two emotions swap places, since nobody needs the same one twice
        hero.emotions[request.slotId] = request.emotionId;
    }

    private static void Wear(CallContext context, GiftType type, SetSkinTO request)
    {
        var ownedSkins = context.GetLooks(type, context.GetHero(request.heroId));
        if (request.skinIndex != 0 && !ownedSkins.owned.Contains(request.skinIndex))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player doesn't have this look");
        ownedSkins.worn = request.skinIndex;
    }
}
