namespace Vandrix;

/// <summary>
/// Keeps the numbers and words over the heroes from lying on plates and on each other: a new one pushes the older ones up.
/// </summary>
[StepOrder(2)]                          // when texts and plates have followed their heroes, and the plates lie apart
public sealed class FloatingTextSpacer : Singleton<FloatingTextSpacer>
{
    /// <summary>
    /// Higher than this a text gives way to no third hero's plate: in a dense crowd one could not tell any more whose it is.
    /// </summary>
    private const float MostForOthers = 250;

    private readonly List<FloatingText> m_latestFirst = [];

    /// <summary>It has just begun to fly.</summary>
    public static void Add(FloatingText text)
    {
        if (!IsValid) return;
        Instance.m_latestFirst.Remove(text);
        Instance.m_latestFirst.Insert(0, text);
    }

    protected override void AfterFrameStep()
    {
        m_latestFirst.RemoveAll(static text => text == null || !text.IsActive);
        for (int i = 0; i < m_latestFirst.Count; i++)
        {
            GoToPlate(m_latestFirst[i]);
            while (GivesWay(i)) { }     // above one thing it may meet another
        }
    }

    private static void GoToPlate(FloatingText text)
    {
        foreach (KyBattleGuiPlayerName plate in KyBattleGuiPlayerNameManager.Plates)
        {
            if (!plate.IsSeenInBattle || !AreOfOneHero(text, plate)) continue;
            if (plate.Rank == KyBattleGuiPlayerName.OwnRank) text.StandBeside(plate.Area);
            else text.StandOn(plate.Area);
        }
    }

    private static bool AreOfOneHero(FloatingText text, KyBattleGuiPlayerName plate) => text.IsOver(plate.BattlePlayerLink?.m_heroLink);

    private bool GivesWay(int index)
    {
        FloatingText text = m_latestFirst[index];
        foreach (KyBattleGuiPlayerName plate in KyBattleGuiPlayerNameManager.Plates)
        {
            float most = plate.Rank > 0 || AreOfOneHero(text, plate) ? float.MaxValue : MostForOthers;
            if (plate.IsSeenInBattle && text.GiveWay(plate.Area, most)) return true;
        }
        for (int i = 0; i < index; i++)
            if (text.GiveWay(m_latestFirst[i].Area)) return true;
        return false;
    }
}
