/*
 * Asks for the invitation link, or for a new one if regenerate is set.
 */
namespace VL2.ServerApi;

public sealed class DeepLinkGetLinkTO : ModelTO
{
    public bool regenerate;
}
