namespace VL2.Database;

/// <summary>
/// A piece of gear that heroes can wear. The first four digits of its <c>clientId</c> name its kind: the pieces of a kind differ in their rarity, and
/// several equal ones become the next.
/// </summary>
public class HeroInventoryItemInfo : DatabaseServerItemInfo<HeroInventoryItemInfo>
{
    private const int SmallestGroup = 1000, LargestGroup = 9999;

    private RuntimeScheme[]? turns;

    public HeroInventoryItemRarity rarity;
    public HeroInventoryItemType itemType;

    /// <summary>How many stars the piece itself brings its kind, as long as artifacts lie on all its diamonds.</summary>
    public int stars = 1;

    /// <summary>The type of neighbours that bring another star; none if all do.</summary>
    public HeroInventoryItemType bonusItemType;

    /// <summary>The shape, drawn row by row, as <see cref="RuntimeScheme.Read"/> knows it.</summary>
    public string[] schemes = [];

    /// <summary>The heroes who can wear the piece. Without any all can.</summary>
    public int[] heroClientIds = [];

    /// <summary>How often the piece is drawn among all of its rarity; 0 for what nobody finds by chance.</summary>
    public int weight = 1;

    /// <summary>The kind to which it belongs; 0 for none.</summary>
    public int group => GetGroup(clientId);

    /// <summary>The shape after so many quarter turns clockwise.</summary>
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

    /// <summary>An artifact: the only one that diamonds ask for.</summary>
    Ultimate,
    Equipment,
    Food,
    Energy,
    Medals,
    Blueprints,
    UltimateBooster,
    Communication,
}

/// <summary>What a kind of gear does in battles. It has the name and the words of the whole kind, whose number it shares.</summary>
public sealed class HeroInventoryCustomRulesInfo : DatabaseServerItemInfo<HeroInventoryCustomRulesInfo>
{
    /// <summary>The rules for each number of stars that the pieces of this kind have together, from the first one on.</summary>
    public HeroPassiveInfo.LevelInfo[] customRules = [];

    public int group => HeroInventoryItemInfo.GetGroup(clientId);

    /// <summary>The rules for so many stars: none without a star, and the last for more than there are.</summary>
    public CustomRule[] GetRules(int stars) => stars < 1 || customRules.Length == 0 ? [] : customRules[int.Min(stars, customRules.Length) - 1].rules;
}
