using System.Collections;

namespace Vandrix;

/// <summary>An effect that tells one of several blocks of lines, and stays until they are out.</summary>
public abstract class ScriptedChat : Component
{
    public List<TextColor> m_colorList = [];
    public List<Block> m_blockList = [];

    protected KyDestroyTimer? DestroyTimer => GetComponent<KyDestroyTimer>();

    /// <summary>Uses with the same tag walk through the blocks.</summary>
    protected IEnumerable<ChatLine> NextLines(Dictionary<string, int> sequences, string tag)
    {
        if (m_blockList.Count == 0) return [];
        int index = sequences.GetValueOrDefault(tag) % m_blockList.Count;
        sequences[tag] = index + 1;
        return m_blockList[index].textList;
    }

    /// <summary>Tells the lines from the next frame on, when it is known whose effect this is.</summary>
    protected void TellAndEnd(Func<IEnumerable<ChatLine>> lines, Action? onTold = null)
    {
        if (DestroyTimer != null) DestroyTimer.IsTimerDisable = true;
        if (KyBattleController.IsValid) StartRoutine(Tell(lines, onTold));
    }

    private IEnumerator Tell(Func<IEnumerable<ChatLine>> lines, Action? onTold)
    {
        yield return null;
        yield return ChatLine.PostAll(lines(), m_colorList);
        onTold?.Invoke();
        KyDestroyTimer? timer = DestroyTimer;
        if (timer == null) yield break;
        while (timer.LeftTime > 0) yield return null;
        timer.End();
    }

    [TemplateRecord]
    public sealed class Block
    {
        public List<ChatLine> textList = [];
    }
}
