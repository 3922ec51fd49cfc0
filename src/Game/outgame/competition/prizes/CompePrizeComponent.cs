/*
 * Shows either a heading or a prize, and writes the organiser's choices straight into the
 * CompePrizeItem. SetData picks the half to show and ShowPrize fills it. Check and Choose change
 * the item, refresh the controls through UpdateChoice and then call OnChangePrize, so listeners
 * find the new values in the item.
 */
using Main.Common;
using Main.Util;
using static Main.Competition.CompePrizeItem;

namespace Main.Competition;

/// <summary>A row of the prizes. An organiser chooses there whether the prize is given, and what it is.</summary>
public sealed class CompePrizeComponent : CustomListViewItem<CompePrizeItem>
{
    // One of the two is shown.
    public SceneObject m_goRootTitle = null!, m_goRootPrize = null!;

    public TextLabel m_txtTitle = null!, m_txtPrizeName = null!;
    public SceneObject m_goLock = null!;
    public Toggle m_tglCheck = null!;

    /// <summary>Over a check that cannot be taken away.</summary>
    public SceneObject m_tglCheckMask = null!;

    /// <summary>The next reward and the one before.</summary>
    public Button m_btnUp = null!, m_btnDown = null!;
    public RewardUiSetter m_reward = null!;
    public SceneObject m_rewardIcon = null!, m_rewardText = null!;

    public override void SetData(CompePrizeItem item)
    {
        Item = item;
        m_goRootTitle.SetActive(item.Type == ECompePrizeItemType.Title);
        m_goRootPrize.SetActive(item.Type == ECompePrizeItemType.Reward);
        m_txtTitle.Text = item.Title;
        m_goLock.SetActive(item.IsLock);
        // A title has no prize to show, so the hidden prize half is left as it is.
        if (item.Type == ECompePrizeItemType.Reward) ShowPrize();
    }

    protected override void StartStep()
    {
        m_tglCheck.ValueChanged.Add(Check);
        // The item is read at the tap, so a row that has been given another prize changes that
        // one.
        m_btnUp.Click.Add(() => Choose(Item.SelectedReward!.Index + 1));
        m_btnDown.Click.Add(() => Choose(Item.SelectedReward!.Index - 1));
    }

    private void ShowPrize()
    {
        m_txtPrizeName.Text = Item.PrizeName;
        m_tglCheck.SceneObject.SetActive(Item.Editable);
        m_btnUp.SceneObject.SetActive(Item.Editable);
        m_btnDown.SceneObject.SetActive(Item.Editable);
        // Set silently, because the normal way would run Check and so play the switch sound and
        // report a change that nobody has made.
        m_tglCheck.SetSilently(Item.IsCheck);
        m_tglCheck.Interactable = Item.IsChangeableCheck;
        // The mask is for an editable row with a fixed check; a row that is only read shows no
        // check at all.
        m_tglCheckMask.SetActive(Item is { Editable: true, IsChangeableCheck: false });
        m_reward.SetDataNum(Item.SelectedReward?.RewardId ?? 0);
        UpdateChoice();
    }

    /// <summary>
    /// The arrows work only for a checked prize and stop at the ends. With three rewards, index 0
    /// allows up alone, 1 both and 2 down alone; a single reward allows neither.
    /// </summary>
    private void UpdateChoice()
    {
        int index = Item.SelectedReward?.Index ?? 0, count = Item.RewardInfoList.Count;
        // A row that cannot be edited has no check to show, so its prize counts as given.
        bool isGiven = Item.IsCheck || !Item.Editable;
        m_btnUp.Interactable = Item.IsCheck && index < count - 1;
        m_btnDown.Interactable = Item.IsCheck && count > 1 && index > 0;
        m_rewardIcon.SetActive(isGiven);
        m_rewardText.SetActive(isGiven);
    }

    private void Check(bool isGiven)
    {
        // Has to be stored before UpdateChoice, which reads it for the arrows and the icon.
        Item.IsCheck = isGiven;
        HomeUtilBase.PlaySwitch(isGiven);
        UpdateChoice();
        Item.OnChangePrize?.Invoke();
    }

    private void Choose(int place)
    {
        // A place outside the list changes nothing and reports nothing, whatever state the arrows
        // are in.
        if (place < 0 || place >= Item.RewardInfoList.Count) return;
        Item.SelectedReward = Item.RewardInfoList[place];
        m_reward.SetDataNum(Item.SelectedReward.RewardId);
        UpdateChoice();
        Item.OnChangePrize?.Invoke();
    }
}
