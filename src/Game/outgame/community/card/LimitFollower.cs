namespace Main.Windows;

/// <summary>
/// Tells a player who follows as many others as possible how many followers raise that limit. It is opened with the numbers of
/// those whom the player follows and of the followers.
/// </summary>
public sealed class LimitFollower : BaseWindow<Tuple<int, int>>
{
    public TextLabel txtSlotText01 = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Tuple<int, int> item)
    {
        int needed = KyMasterDataAll.Instance.GetNextRequiredFollowerNum(item.Item1, item.Item2);
        TEXT_ID_MAIN text = needed == 0 ? TEXT_ID_MAIN.TX_FOLLOW_LIMIT_BODY03 : TEXT_ID_MAIN.TX_FOLLOW_LIMIT_BODY02;
        txtSlotText01.Text = string.Format(KyMasterDataText.GetText(text), needed);
    }
}
