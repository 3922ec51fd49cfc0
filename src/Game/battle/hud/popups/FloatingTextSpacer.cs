namespace Vandrix;

/// <summary>Keeps the numbers and words over the heroes from lying on each other: a new one pushes the older ones up.</summary>
[StepOrder(1)]                          // when all have followed their heroes
public sealed class FloatingTextSpacer : Singleton<FloatingTextSpacer>
{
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
        for (int i = 1; i < m_latestFirst.Count; i++)
        {
            // Above one text it may meet another.
            for (int j = 0; j < i;) j = m_latestFirst[i].GiveWay(m_latestFirst[j]) ? 0 : j + 1;
        }
    }
}
