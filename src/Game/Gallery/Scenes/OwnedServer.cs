/*
 * Puts shared client state into the condition of a server whose owner has named their pages. The
 * constructor packs the texts into a zip archive in memory and loads them through the reader for
 * server content, then fills in a trophy, the available version and the social accounts of the
 * shared player. OnDestroyed undoes these four changes, so anything added to the constructor needs
 * its counterpart there.
 */
using System.IO.Compression;
using System.Text;
using KX.Content;
using KX.Engine;
using Stage.Scene;
using Stage.Texts;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>Lets the owner of the player's server have named every page that there can be, for as long as the node is there.</summary>
internal sealed class OwnedServer : Node
{
    private const string Texts = """
        {
          "Links|DISCORD": "https://play.example.org", "Links|TELEGRAM": "https://play.example.org", "QQ|GroupNumber": "123456789",
          "Links|DISCORD|Person": "https://play.example.org/{0}", "Links|TELEGRAM|Person": "https://play.example.org/{0}",
          "Links|GAME": "https://play.example.org", "Links|SUPPORT": "help@example.org", "Links|PRIVACY": "https://play.example.org"
        }
        """;

    private readonly ThingInfo trophy = ProfileThings.all[0];

    public OwnedServer()
    {
        using var file = new MemoryStream();
        // The archive writes its directory only when it is disposed, so this block must end before
        // ToArray reads the bytes.
        using (var pack = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        using (var texts = pack.CreateEntry("texts/en.json").Open()) texts.Write(Encoding.UTF8.GetBytes(Texts));
        Localization.Load(ContentFolder.Of("texts"), Localization.language, ServerContent.Read(file.ToArray(), "owner"));
        trophy.url = "https://play.example.org";
        SocialUtils.player.versionAvailable = new(1, 99, 0, "");
        SocialUtils.player.socials.SetInfo(new() { items = [new() { networkId = (int)SocialNetwork.Telegram, account = "ann_baker" }] });
    }

    protected override void OnDestroyed()
    {
        Localization.Load(ContentFolder.Of("texts"), Localization.language);
        trophy.url = null;
        SocialUtils.player.versionAvailable = null;
        SocialUtils.player.socials.SetInfo(null);
    }
}
