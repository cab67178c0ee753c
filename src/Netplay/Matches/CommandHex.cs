namespace VL2.Managers.Multiplayer;

/// <summary>Converts commands to hexadecimal text for messages, and back.</summary>
public static class CommandHex
{
    public static string Write(NetworkPackage command) => Convert.ToHexStringLower(NetworkRPC.Serialize(command));

    /// <summary>Returns null if the text isn't a command that the game knows.</summary>
    public static NetworkPackage? Read(string text)
    {
        try
        {
            return NetworkRPC.Deserialize(Convert.FromHexString(text));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            return null;
        }
    }
}
