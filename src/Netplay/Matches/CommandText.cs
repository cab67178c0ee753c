namespace VL2.Managers.Multiplayer;

/// <summary>Commands as they travel in messages: their bytes, each as two digits.</summary>
public static class CommandText
{
    public static string Write(NetworkPackage command) => Convert.ToHexStringLower(NetworkRPC.Serialize(command));

    /// <summary>None if the text is no command that the game knows.</summary>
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
