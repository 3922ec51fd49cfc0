namespace Main.Sns;

/// <summary>The views of the slots, side by side.</summary>
public sealed class TimeRewardSlots : Component
{
    public TimeRewardComponent[] m_slots = [];

    /// <summary>Slots for which there is no view are not shown.</summary>
    public void Fill()
    {
        List<TimeRewardItem> items = TimeRewardItem.AllOfPlayer();
        for (int i = 0; i < m_slots.Length; i++)
        {
            m_slots[i].SceneObject.SetActive(i < items.Count);
            if (i < items.Count) m_slots[i].SetData(items[i]);
        }
    }
}
