using System.Text.Json;
using KX;
using KX.Engine;
using VL2.Matches;
using VL2.Profiles;

namespace VL2.Menu;

/// <summary>Stores the match type that the player has selected last.</summary>
public static class SelectedMode
{
    private const string Key = "LocalProfile.Temp.Main.SelectedMode";

    /// <summary>The default, used if nothing was selected or the selected type isn't available now.</summary>
    private static readonly BattleTypeSelection usual = new(clientId: 1);

    public static BattleTypeSelection Read() => Parse(PlayerPrefs.GetString(Key, "")) is { } mode && IsActive(mode) ? mode : usual;

    public static void Save(BattleTypeSelection mode)
    {
        PlayerPrefs.SetString(Key, JsonSerializer.Serialize(mode with { openTargetWindow = false }));
        PlayerPrefs.Save();
    }

    private static BattleTypeSelection? Parse(string text)
    {
        try
        {
            return text == "" ? null : JsonSerializer.Deserialize<BattleTypeSelection>(text);
        }
        catch (JsonException error)
        {
            Log.Error("The type of match that the player chose last can't be read", error);
            return null;
        }
    }

    private static bool IsActive(BattleTypeSelection mode)
    {
        var player = SocialUtils.player;
        return BattleModesManager.GetInfo(mode.clientId, mode.subClientId) is { } info && !BattleModesManager.IsLocked(info, player)
            && Array.Exists(player.regimes.group2, item => item.clientId == mode.clientId && item.isActive);
    }
}
