using System.Collections;

namespace Vandrix;

// The card that a hero plays, and a ring of marks for those that wait in its queue.
public sealed partial class KyBattleHeroEffect
{
    private const string CardEffect = "fx_hero_skill00";
    private const int RingSize = 3;

    /// <summary>Each mark circles so much of a round behind the one before it.</summary>
    private const float MarkLag = 0.125f;

    private readonly List<KyBattleFxCardStock> m_reservedCardEffectList = [];

    /// <summary>More cards may wait than there are marks.</summary>
    private int m_useReservedCardEffectCount;
    private int m_topReservedCardEffectIndex;

    public void PlaySkill(KyCardReal aCard, Vector3 aOffset)
    {
        SceneObject? effect = KyBattleFactory.CreateEffect(CardEffect, aOffset, Quaternion.Identity, Vector3.One, 1, m_rootEmitter, true);
        if (effect != null && effect.TryGetComponent(out KyFxHeroSkill? card)) card.Play(aCard);
    }

    public void PushCardStock()
    {
        int marks = m_reservedCardEffectList.Count;
        if (m_useReservedCardEffectCount < marks) PlayCardStock((m_useReservedCardEffectCount + m_topReservedCardEffectIndex) % marks);
        m_useReservedCardEffectCount++;
    }

    public void PopCardStock()
    {
        if (m_useReservedCardEffectCount < 1) return;
        m_useReservedCardEffectCount--;
        int marks = m_reservedCardEffectList.Count, oldest = m_topReservedCardEffectIndex;
        if (marks == 0) return;
        m_reservedCardEffectList[oldest].Hide();
        m_topReservedCardEffectIndex = (oldest + 1) % marks;
        if (m_useReservedCardEffectCount >= marks) StartRoutine(ShowAgain(oldest));
    }

    public void ClearCardStock()
    {
        foreach (KyBattleFxCardStock mark in m_reservedCardEffectList) mark.Hide();
        m_useReservedCardEffectCount = 0;
        m_topReservedCardEffectIndex = 0;
    }

    private IEnumerator CreateCardStocks()
    {
        Vector3 place = Control.HeroParam.CardStockPlace;
        for (int i = 0; i < RingSize; i++)
        {
            SceneObject? effect = KyBattleFactory.CreateEffect(
                "fx_card_stock01", place, Quaternion.Identity, Vector3.One, 1, m_rootEmitter, aIsLocal: true, selfManage: true);
            if (effect == null) continue;
            if (!effect.TryGetComponent(out KyBattleFxCardStock? mark))
            {
                Destroy(effect);
                continue;
            }
            mark.Hide();
            yield return null;
            m_reservedCardEffectList.Add(mark);
        }
    }

    private void PlayCardStock(int index)
    {
        KyBattleFxCardStock mark = m_reservedCardEffectList[index];
        mark.Show();
        if (m_useReservedCardEffectCount <= 0) return;
        int marks = m_reservedCardEffectList.Count;
        float before = m_reservedCardEffectList[(index + marks - 1) % marks].GetAnimationTime();
        mark.SetAnimationTime(before < MarkLag ? before - MarkLag + 1 : before - MarkLag);
    }

    /// <summary>When the mark has faded, it comes back if a card is still waiting for it.</summary>
    private IEnumerator ShowAgain(int index)
    {
        while (m_reservedCardEffectList[index].SceneObject.ActiveSelf) yield return null;
        int marks = m_reservedCardEffectList.Count;
        int placeInQueue = (index - m_topReservedCardEffectIndex + marks) % marks;
        if (placeInQueue < m_useReservedCardEffectCount) PlayCardStock(index);
    }
}
