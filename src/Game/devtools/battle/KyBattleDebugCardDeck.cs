namespace Vandrix;

/// <summary>A deck for players that have none. It takes itself away within the frame in which it comes to life.</summary>
public sealed class KyBattleDebugCardDeck : Singleton<KyBattleDebugCardDeck>
{
    /// <summary>Card ids; 0 for none.</summary>
    public int m_slot_1, m_slot_2, m_slot_3, m_slot_4;

    public int Slot1 { get => m_slot_1; set => m_slot_1 = value; }
    public int Slot2 { get => m_slot_2; set => m_slot_2 = value; }
    public int Slot3 { get => m_slot_3; set => m_slot_3 = value; }
    public int Slot4 { get => m_slot_4; set => m_slot_4 = value; }

    public static bool IsSetted() => IsValid && Array.Exists(GetCardList(), static card => card != 0);

    /// <summary>Only while <see cref="IsSetted"/>.</summary>
    public static int[] GetCardList() => [Instance.m_slot_1, Instance.m_slot_2, Instance.m_slot_3, Instance.m_slot_4];

    protected override void CreationStep()
    {
        if (CheckInstance()) Destroy(this);
    }
}
