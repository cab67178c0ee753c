using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>
/// By this the game knows a server again without telling it anything secret: whoever keeps a guest's account has the hash of the secret that opens
/// it, and nobody else can answer a random question with that.
/// </summary>
public static class AccountProof
{
    /// <summary>Stands for any address: for machines that came before servers noted by which one they come.</summary>
    public const string AnyWay = "";

    /// <param name="hash">That of the secret.</param>
    /// <param name="way">
    /// An address of the server by which the guest has come before. Whoever has heard their secret at another one can have made an account with it
    /// here, too, and would open that later.
    /// </param>
    public static string Make(string hash, string way, AccountProofRequestTO request)
    {
        var text = $"{request.address}\n{way}\n{request.question}";
        return Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(hash), Encoding.UTF8.GetBytes(text)));
    }
}

/// <summary>Asks a server at an address that is new to the player whether they have been there before.</summary>
public sealed class AccountProofRequestTO : ModelTO
{
    public const int MostNumbers = 8;

    /// <summary>The player's numbers on the last servers where they were.</summary>
    [LongestList(MostNumbers)]
    public long[] userIds = [];

    /// <summary>Random, so that no earlier answer fits.</summary>
    public string? question;

    /// <summary>Where the game asks, such as "http://192.168.0.5:4670". The answer holds for this address only.</summary>
    public string? address;
}

/// <summary>What only a server that keeps an account can say about it.</summary>
public sealed class AccountProofTO : ModelTO
{
    /// <summary>A proof for each secret and each former address, as <see cref="AccountProof"/> makes it. None if there is nothing to prove.</summary>
    public string[] proofs = [];
}
