namespace Vandrix;

/// <summary>Owns the two banners of one kind of cut-in: the first for the player's side, the second for the other.</summary>
public abstract class KyBattleGuiCutInManagerBase<T> : Singleton<T> where T : KyBattleGuiCutInManagerBase<T>
{
    public KyBattleGuiCutInBase[] m_cutinList = [];
    public float m_minVisibleTime = 1;

    protected static Color ColorOf(KyBattlePlayer player, Color blue, Color red) => player.IsGroupId((int)EGroupId.Blue) ? blue : red;

    protected override void StartStep()
    {
        foreach (KyBattleGuiCutInBase cutIn in m_cutinList) cutIn.SetMinVisibleTime(m_minVisibleTime);
    }

    protected void _play(KyBattlePlayer? player, HeroCutInType type, object? userData)
    {
        if (player is null) return;
        bool isNear = KyBattleController.IsReplayOrSpectate() ? player.IsGroupId((int)EGroupId.Blue) : player.IsFriend();
        m_cutinList[isNear ? 0 : 1].Play(player, type, userData);
    }
}
