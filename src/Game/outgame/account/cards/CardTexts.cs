namespace Main.Account;

/// <summary>What stands on a card's strip.</summary>
public static class CardTexts
{
    // PERF: lists fill their cells while they scroll, so each text is made once.
    private static readonly string[] s_limitBreaks =
        ["", .. Enumerable.Range(1, KyMasterDataAll.NUM_PARAMS).Select(static step => $"+{step}")];
    private static readonly (string? Word, string Text)[] s_levels = new (string?, string)[KyMasterDataAll.CARD_LEVEL_MAX + 1];

    static CardTexts() => Loop.WasReset += static () => Array.Clear(s_levels);

    public static string Level(int level)
    {
        string word = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_FOLLOW_DIALOG_LV);
        if (s_levels[level].Word != word) s_levels[level] = (word, $"{word} {level}");
        return s_levels[level].Text;
    }

    public static string LimitBreak(int step) => s_limitBreaks[step];
}
