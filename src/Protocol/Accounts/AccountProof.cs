using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>
/// By this the game knows a server again without telling it anything secret: whoever keeps a guest's account has the hash of the secret that opens
/// it, and nobody else can answer a random question with that.
/// </summary>
public static class AccountProof
{
    /// <summary>For machines that came before servers noted by which address: any is believed.</summary>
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
