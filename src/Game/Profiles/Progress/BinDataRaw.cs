namespace VL2.Profiles;

/// <summary>
/// Small things to remember about the player, such as what they have already seen, that follow them to other machines.
/// </summary>
public sealed class BinDataRaw
{
    private readonly Dictionary<string, long> pairs = [];
    private readonly Dictionary<string, string> pairsStrings = [];

    public long Get(string key, long defaultValue = 0) => pairs.GetValueOrDefault(key, defaultValue);

    public string GetString(string key, string defaultValue = "") => pairsStrings.GetValueOrDefault(key, defaultValue);

    public void Set(string key, long value) => pairs[key] = value;

    public void SetString(string key, string value) => pairsStrings[key] = value;
}
