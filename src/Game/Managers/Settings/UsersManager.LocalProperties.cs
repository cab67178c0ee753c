using System.Xml.Linq;
using KX.Engine;

namespace VL2.Managers;

public sealed partial class UsersManager
{
    private const string LocalPropertiesFile = "local.xml";

    /// <summary>The developer's options for this machine.</summary>
    public static LocalProperties localProperties { get; private set; } = new();

    /// <summary>
    /// Reads the options from "local.xml", but only if developer features are enabled. On a player's machine, the file could redirect the sign-in to
    /// any server.
    /// </summary>
    public static void LoadLocalProperties()
        => localProperties = Application.isDeveloper && File.Exists(LocalPropertiesFile) ? LocalProperties.Load(LocalPropertiesFile) : new();

    /// <summary>A developer's options for this machine: the elements of "local.xml" in the current folder.</summary>
    public sealed class LocalProperties
    {
        /// <summary>Replaces the secret of this machine, so that a developer can play as several guests.</summary>
        public string? duid { get; private init; }
        public string? authHost { get; private init; }
        public int authPort { get; private init; }
        public string? statHost { get; private init; }

        /// <summary>
        /// The address of a server that returns the country of a device. Game servers don't offer this, so without this address the country isn't
        /// requested.
        /// </summary>
        public string? metaHost { get; private init; }
        public int devKey { get; private init; }

        /// <summary>The name of the rules that apply to all human players in local matches, such as "rules/upside-down/wings".</summary>
        public string? testRule { get; private init; }

        internal static LocalProperties Load(string path)
        {
            try
            {
                var root = XElement.Load(path);
                return new()
                {
                    duid = (string?)root.Element(nameof(duid)),
                    authHost = (string?)root.Element(nameof(authHost)),
                    authPort = (int?)root.Element(nameof(authPort)) ?? 0,
                    statHost = (string?)root.Element(nameof(statHost)),
                    metaHost = (string?)root.Element(nameof(metaHost)),
                    devKey = (int?)root.Element(nameof(devKey)) ?? 0,
                    testRule = (string?)root.Element(nameof(testRule)),
                };
            }
            catch (Exception error) when (error is System.Xml.XmlException or FormatException or OverflowException or IOException)
            {
                Log.Error($"{path} can't be read: {error.Message}");
                return new();
            }
        }
    }
}
