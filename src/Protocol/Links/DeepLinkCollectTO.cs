/*
 * Collects one reward for invited friends, chosen by its index in DeepLinkRewardsResponseTO.
 */
namespace VL2.ServerApi;

public sealed class DeepLinkCollectTO : ModelTO
{
    public int index;
}
