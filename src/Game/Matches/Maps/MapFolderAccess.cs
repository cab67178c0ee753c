using KX.Content;
using KX.Engine;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>Adds and removes files in the player's map folder, and shows a message if the system refuses.</summary>
internal static class MapFolderAccess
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
            Log.Warning($"The map folder can't be changed: {error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, refusal));
            return false;
        }
    }
}
