/*
 * Serves daily and weekly tokens, which the cargo field tells apart.
 */
namespace VL2.ServerApi.Gifts;

public sealed class MetaQuestTokens : ResBase;
