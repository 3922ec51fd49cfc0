namespace Vandrix;

/// <summary>A line that a card's show writes across the screen.</summary>
[TemplateRecord]
public sealed class ChatLine
{
    /// <summary>Lines follow each other by the time in which a letter passes.</summary>
    private const float SecondsPerLetter = 80f / 566;

    public TEXT_ID_BATTLE textKey;

    /// <summary>Its place in the list of colours.</summary>
    public int colorId;

    /// <summary>The gap behind the line before it, in letters.</summary>
    public float delay;

    /// <summary>Only one hero tells this line.</summary>
    public bool IsOnlyVareri;

    /// <summary>Posts each line when the one before it has come into view whole.</summary>
    public static System.Collections.IEnumerator PostAll(IEnumerable<ChatLine> lines, List<TextColor> colors)
    {
        int letters = 0;
        foreach (ChatLine line in lines)
        {
            for (float waited = 0; waited < (letters + line.delay) * SecondsPerLetter; waited += KyGameTimer.UI.deltaTime)
                yield return null;
            letters = line.Post(colors, isLongSentence: false).Length;
        }
    }

    /// <returns>its text</returns>
    public string Post(List<TextColor> colors, bool isLongSentence)
    {
        string text = KyMasterDataText.GetText(textKey);
        KyBattleController.RemarkChatMessageLocal(text, colors[colorId].textColor, colors[colorId].outlineColor, isLongSentence);
        return text;
    }
}
