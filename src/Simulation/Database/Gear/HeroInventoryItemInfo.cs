namespace VL2.Database;

/// <summary>A piece of gear that heroes can wear. Pieces whose <c>clientId</c> begins with the same four digits are of the same kind.</summary>
public class HeroInventoryItemInfo : DatabaseServerItemInfo<HeroInventoryItemInfo>
{
    private const int SmallestGroup = 1000, LargestGroup = 9999;

    private RuntimeScheme[]? turns;

    public HeroInventoryItemRarity rarity;
    public HeroInventoryItemType itemType;

    /// <summary>How many stars the piece itself adds to its kind, if artifacts cover all of its diamonds.</summary>
    public int stars = 1;

    /// <summary>The type that a neighbour must have to add a star; None if every type does.</summary>
    public HeroInventoryItemType bonusItemType;

    /// <summary>The shape, drawn row by row, in the format of <see cref="RuntimeScheme.Read"/>.</summary>
    public string[] schemes = [];

    /// <summary>The heroes who can wear the piece; empty for all.</summary>
    public int[] heroClientIds = [];

    /// <summary>How likely the piece is to be drawn, compared to the others of its rarity; 0 if it is never drawn.</summary>
    public int weight = 1;

    /// <summary>The number of the piece's kind; 0 if it has none.</summary>
    public int group => GetGroup(clientId);

    /// <summary>The shape after this many quarter turns clockwise.</summary>
    public RuntimeScheme GetScheme(int rotation) => (turns ??= Turn())[rotation & 3];

    public bool IsFor(int heroClientId) => heroClientIds.Length == 0 || heroClientIds.Contains(heroClientId);

    public static int GetGroup(int clientId)
    {
        while (clientId > LargestGroup) clientId /= 10;
        return clientId >= SmallestGroup ? clientId : 0;
    }

    private RuntimeScheme[] Turn()
    {
        var turns = new RuntimeScheme[4];
        turns[0] = RuntimeScheme.Read(schemes);
        for (var i = 1; i < turns.Length; i++) turns[i] = turns[i - 1].Turn();
        return turns;
    }
}

public enum HeroInventoryItemRarity
{
    COMMON,
    UNCOMMON,
    RARE,
    EPIC,
    LEGENDARY,
}

public enum HeroInventoryItemType : byte
{
    None,

    /// <summary>The type of all artifacts. Only they can cover the diamonds of other pieces.</summary>
    Ultimate,
    Equipment,
    Food,
    Energy,
    Medals,
    Blueprints,
    UltimateBooster,
    Communication,
}

/// <summary>What a kind of gear does in battles, with the name and description of the kind.</summary>
public sealed class HeroInventoryCustomRulesInfo : DatabaseServerItemInfo<HeroInventoryCustomRulesInfo>
{
    /// <summary>The rules for each number of stars that the pieces of this kind have together in a bag, starting with one star.</summary>
    public HeroPassiveInfo.LevelInfo[] customRules = [];

    public int group => HeroInventoryItemInfo.GetGroup(clientId);

    /// <summary>The rules for a number of stars: none for 0, and the last ones if there are more stars than entries.</summary>
    public CustomRule[] GetRules(int stars) => stars < 1 || customRules.Length == 0 ? [] : customRules[int.Min(stars, customRules.Length) - 1].rules;
}
