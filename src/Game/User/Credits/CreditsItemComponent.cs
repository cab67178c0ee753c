/*
 * Shows one section of the credits as a heading with a list of names below it. The constructor
 * builds the fixed structure once, and SetInfo then fills in the texts.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.User;

/// <summary>A heading, and the names below it.</summary>
internal sealed class CreditsItemComponent : WindowComponent
{
    private readonly TextComponent header = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly ListComponent list = new() { template = () => new TextComponent { role = TextRole.Body, textAlign = TextAlign.Center } };

    public CreditsItemComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        Add(header);
        Add(list);
    }

    public void SetInfo(CreditsInfo.TitlesContent section)
    {
        header.SetText(section.titleTitles);
        // Creates no texts itself: it passes the number of names, and the callback sets each text
        // by its index.
        list.Fill<TextComponent>(section.textTitlesNames.Length, (name, index) => name.SetText(section.textTitlesNames[index]));
    }
}
