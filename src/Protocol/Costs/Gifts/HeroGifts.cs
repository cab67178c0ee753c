/*
 * Groups gifts tied to a hero by heroId, and emotions, which have only their own id.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Hero : GiftBase
{
    public int heroId;
}

public sealed class Card : GiftBase
{
    public int heroId;
    public int skillId;
    public int count;
}

public sealed class Soul : GiftBase
{
    public int heroId;
    public int count;
}

public sealed class SkillPoint : GiftBase
{
    public int heroId;
    public int count;
}

/// <summary>
/// The rank is compared as the variant, so different ranks stay separate.
/// </summary>
public sealed class HeroTrophyRoadPass : GiftBase
{
    public int heroId;
    public int rank;
}

public sealed class Emotion : GiftBase
{
    public int id;
}
