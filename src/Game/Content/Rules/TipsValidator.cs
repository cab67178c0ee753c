/*
 * Checks that groups of tips are sorted by wins from 0 on, and that no tip lacks a text.
 */
using VL2.Database;
using VL2.Matches;

namespace VL2.Content.Rules;

internal sealed class TipsValidator : RecordValidator<TipsInfo>
{
    protected override void Check(TipsInfo tips)
    {
        var wins = tips.items.Select(item => item.winsCount).ToArray();
        // An empty list fails. Equal neighbours pass: 0, 3, 3 is in order, 0, 5, 3 isn't.
        Expect(wins is [0, ..] && wins.SequenceEqual(wins.Order()), "items", "The numbers of wins must begin with 0 and rise");
        for (var i = 0; i < tips.items.Length; i++)
            for (var j = 0; j < tips.items[i].tipsInfo.Length; j++)
                Expect(!tips.items[i].tipsInfo[j].text.IsNone(), $"items.{i}.tipsInfo.{j}", "A tip needs a text");
    }
}
