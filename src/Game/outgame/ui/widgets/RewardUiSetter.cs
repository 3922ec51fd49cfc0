using System.Reactive.Disposables;

namespace Vandrix;

/// <summary>Shows a reward: its picture, how much of it, and a card's rarity.</summary>
public sealed class RewardUiSetter : Component
{
    public Image m_imgIcon = null!;
    public Image? m_imgIconRarity;
    public TextLabel m_txtValue = null!;

    /// <summary>The amount has its unit.</summary>
    public bool m_isDisplayUnit;
    private readonly SerialDisposable m_loads = new();

    public void SetDataNum(int aRewardId)
    {
        if (KyMasterDataReward.GetRecordById(aRewardId) is not { } reward) return;
        var loads = new CompositeDisposable();
        m_loads.Disposable = loads;                     // pictures of an earlier reward come too late
        loads.Add(
            YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(KyMasterDataUtility.RewardIconDetail(reward), true)
                .Subscribe(sprite => m_imgIcon.Sprite = sprite));
        m_txtValue.Text = m_isDisplayUnit ? reward.Value() : reward.Num();
        if (m_imgIconRarity == null) return;
        m_imgIconRarity.Enabled = false;
        if (reward.Type != MASTER_REWARD_ID.TYPE_CARD
            || !KyMasterDataCard.IsValid
            || KyMasterDataCard.Instance.GetRecordById(reward.card_id) is not { } card)
            return;
        loads.Add(YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(card.ImageRaritySmall(), true).Subscribe(sprite =>
        {
            m_imgIconRarity.Enabled = true;
            m_imgIconRarity.Sprite = sprite;
        }));
    }

    protected override void DestructionStep() => m_loads.Dispose();
}
