using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>
/// Lets the game recognise a server without sending it a secret. A server that has a guest's account knows the hash of the guest's secret, and only
/// with that can it answer a random question.
/// </summary>
public static class AccountProof
{
    /// <summary>Stands for any address: for machines from before servers stored the address by which each one signs in.</summary>
    public const string AnyWay = "";

    /// <param name="hash">The hash of the secret.</param>
    /// <param name="way">
    /// An address by which the guest has reached the server before. Somebody who has got the guest's secret on another server could create an account
    /// with it here, and open that later.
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

    /// <summary>The player's ids on the last servers where they were.</summary>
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
