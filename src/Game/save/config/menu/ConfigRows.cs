using System.Globalization;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>How the rows of the config menu show their values.</summary>
internal static class ConfigRows
{
    private static bool HasTexts => KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON);

    /// <summary>Shows a value at once, and once more if its words have yet to come from the server.</summary>
    public static void ShowAtStart(Component entry, Action show)
    {
        show();
        if (!HasTexts) entry.EveryFrame().Where(static _ => HasTexts).Take(1).Subscribe(_ => show());
    }

    /// <summary>"" while the texts are not loaded.</summary>
    public static string Text(TEXT_ID_COMMON id) => HasTexts ? KyMasterDataText.GetText(id) : "";

    public static string OnOffText(bool isOn) => Text(isOn ? TEXT_ID_COMMON.TX_COMMON_MENU_ON_EN : TEXT_ID_COMMON.TX_COMMON_MENU_OFF_EN);

    /// <summary>If the label belongs to a switch, that goes along.</summary>
    /// <param name="text">none: the on text or the off text</param>
    public static void ShowFlag(TextLabel label, bool isOn, string? text = null)
    {
        label.Text = text ?? OnOffText(isOn);
        var owner = label.GetComponentInParent<ConfigSwitch>(includeInactive: true);
        if (owner != null) owner.IsOn = isOn;
    }

    public static void ShowNumber(TextLabel label, int value) => label.Text = value.ToString(CultureInfo.InvariantCulture);

    /// <summary>The button at an end of the range is switched off.</summary>
    public static void ShowRange(Button down, Button up, int value, int min, int max) =>
        (down.Interactable, up.Interactable) = (value > min, value < max);
}
