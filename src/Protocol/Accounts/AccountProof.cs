using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>
/// Lets a client recognise a server that has the player's guest account, without sending it the guest's secret. Only a server that knows the hash of
/// this secret can answer the client's random question.
/// </summary>
public static class AccountProof
{
    /// <summary>Stands for an unknown address, since servers didn't always store the addresses by which guests reached them.</summary>
    public const string AnyWay = "";

    /// <param name="hash">The hash of the secret.</param>
    /// <param name="address">
    /// An address by which the guest has reached the server before. Without it, the client could mistake this server for another one: the owner of
    /// that server knows the guest's secret there, and could create an account with it here.
    /// </param>
    public static string Make(string hash, string address, AccountProofRequestTO request)
    {
        var text = $"{request.address}\n{address}\n{request.question}";
        return Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(hash), Encoding.UTF8.GetBytes(text)));
    }
}

/// <summary>Asks a server at a new address whether the player has used it before, at another address.</summary>
public sealed class AccountProofRequestTO : ModelTO
{
    public const int MostNumbers = 8;

    /// <summary>The player's ids on servers that they have used before.</summary>
    [MaxItems(MostNumbers)]
    public long[] userIds = [];

    /// <summary>A random text, so that no earlier response is valid.</summary>
    public string? question;

    /// <summary>
    /// The address to which the client sends this request, such as "http://192.168.0.5:4670". The response is valid for this address only.
    /// </summary>
    public string? address;
}

/// <summary>Proves that a server keeps an account of the player.</summary>
public sealed class AccountProofTO : ModelTO
{
    /// <summary>
    /// The proofs for all accounts with the requested ids, made by <see cref="AccountProof"/>. Each account has one for every pair of a secret and an
    /// earlier address.
    /// </summary>
    public string[] proofs = [];
}
