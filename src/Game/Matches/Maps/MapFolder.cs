using KX.Content;
using KX.Engine;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>Changes the player's folder of maps, and tells them if the system doesn't allow it.</summary>
internal static class MapFolder
{
    public static bool TryAdd(Action add) => Try(add, "Editor|NotKept");

    public static bool TryRemove(Action remove) => Try(remove, "Map|NotRemoved");

    private static bool Try(Action change, LocalizationKey refusal)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The folder of maps can't be changed: {error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, refusal));
            return false;
        }
    }
}
