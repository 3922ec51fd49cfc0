using System.Reactive.Disposables;

namespace Main.Windows;

/// <summary>The three rewards of a login streak's day, of which the player picks one.</summary>
public sealed class LoginRewardChoices : Component
{
    public Toggle[] tglSelect = [];
    public TextLabel[] txtSelect = [], txtName = [];
    public Image[] imgSelect = [], imgSelectRarity = [];
    private readonly CompositeDisposable m_pictures = [];
    private int[] m_rewardIds = [];

    /// <summary>-1 for none.</summary>
    public int Index
    {
        get => Array.FindIndex(tglSelect, static toggle => toggle.IsOn);
        set => tglSelect[value].IsOn = true;
    }

    /// <summary>The picked one; 0 for none.</summary>
    public int RewardId => m_rewardIds.ElementAtOrDefault(Index);

    /// <param name="reservedId">is picked; if it is not among them, the first one is</param>
    public void Show(KyMasterDataRewardLoginStraightRecord day, int reservedId)
    {
        m_pictures.Clear();
        m_rewardIds = day.Choices();
        int picked = Math.Max(0, Array.IndexOf(m_rewardIds, reservedId));
        Index = picked;
        for (int i = 0; i < m_rewardIds.Length; i++)
        {
            KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(m_rewardIds[i]);
            if (i != picked) tglSelect[i].IsOn = false;
            txtName[i].Text = reward?.Name() ?? "";
            txtSelect[i].Text = reward?.Value() ?? "";
            m_pictures.Add(RewardPages.ShowPicture(reward, imgSelect[i], imgSelectRarity[i]));
        }
    }

    protected override void DestructionStep() => m_pictures.Dispose();
}
