using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Sets the looks of heroes, their soldiers and their buildings, and the emotions that heroes can show.</summary>
public static class DressingCalls
{
    /// <summary>How many emotions a hero can have. The client shows the same number of slots.</summary>
    private const int EmotionSlots = 6;

    public static void SetHeroSkin(Turn turn, SetSkinTO request) => Wear(turn, GiftType.SkinHero, request);

    public static void SetUnitSkin(Turn turn, SetSkinTO request) => Wear(turn, GiftType.SkinHeroUnit, request);

    public static void SetBuildingSkin(Turn turn, SetSkinTO request) => Wear(turn, GiftType.SkinHeroBuilding, request);

    public static void SetEmotion(Turn turn, SetEmotionTO request)
    {
        var hero = turn.GetHero(request.heroId);
        if (request.slotId is < 0 or >= EmotionSlots) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such slot");
        if (request.emotionId != 0 && !turn.HasEmotion(request.emotionId))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody can show what they don't feel");
        if (hero.emotions.Length <= request.slotId) Array.Resize(ref hero.emotions, request.slotId + 1);
        if (request.emotionId != 0 && Array.IndexOf(hero.emotions, request.emotionId) is >= 0 and var place)
            hero.emotions[place] = hero.emotions[request.slotId]; // the two emotions swap places, since nobody needs the same one twice
        hero.emotions[request.slotId] = request.emotionId;
    }

    private static void Wear(Turn turn, GiftType type, SetSkinTO request)
    {
        var looks = turn.GetLooks(type, turn.GetHero(request.heroId));
        if (request.skinIndex != 0 && !looks.owned.Contains(request.skinIndex))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody can wear what they don't have");
        looks.worn = request.skinIndex;
    }
}
