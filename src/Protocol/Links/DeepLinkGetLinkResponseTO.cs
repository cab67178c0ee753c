/*
 * Answers DeepLinkGetLinkTO with the invitation link as text.
 */
namespace VL2.ServerApi;

public sealed class DeepLinkGetLinkResponseTO : ModelTO
{
    public string? link;
}
