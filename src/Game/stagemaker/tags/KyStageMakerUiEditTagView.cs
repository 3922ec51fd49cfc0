/*
 * Holds the player's current choice of tags and keeps two displays in step with it: the strip of
 * chosen tags and the rows by category. Ready stores the mode, the earlier choice and a callback,
 * and belongs before the view is shown. BeforeDisplay loads the master data, then fills both
 * displays. Taps arrive as tag ids from the rows or as places from the strip, and each change
 * repacks the list, redraws the strip and marks the row. Submitting hands over the ids without the
 * empty places and goes back.
 */
using Main.Battle;
using Main.CacheData;
using Main.Common;

namespace Vandrix;

/// <summary>The choice of tags, for a stage or for a search.</summary>
public sealed partial class KyStageMakerUiEditTagView : MainContentView
{
    public TextLabel m_txtTitle = null!, m_txtCost = null!;
    public Button m_btnSubmit = null!;

    /// <summary>What has been chosen, with its empty places.</summary>
    public KyStageMakerUiTagList m_selectedTagList = null!;
    public KyStageMakerUiEditTagGroupList m_editTagGroupList = null!;

    /// <summary>
    /// An index is a place, not a unit, and 0 is an empty place. leftJustified restores the full
    /// length of TAG_MAX_COST entries, so with tags that cost more than 1 the last entries lie
    /// beyond the second line.
    /// </summary>
    private List<int> m_selectedTags = [];
    private Action<List<int>>? m_onUpdateTag;
    private KyStageMakerUiEditTagComponent[]? m_tagComponentsCache;

    public enum Mode { Edit, Search }

    public Mode ViewMode { get; private set; }

    /// <summary>
    /// Looked up at the first change of the choice and then reused, so it relies on the rows
    /// staying the same objects.
    /// </summary>
    private KyStageMakerUiEditTagComponent[] TagComponents => m_tagComponentsCache ??=
        m_editTagGroupList.GetComponentsInChildren<KyStageMakerUiEditTagComponent>(includeInactive: true);

    /// <param name="onUpdateTag">gets what the player has chosen</param>
    public void Ready(Mode mode, List<int>? selectedTags, Action<List<int>>? onUpdateTag)
    {
        ViewMode = mode;
        m_txtTitle.Text = KyMasterDataText.GetText(
            mode == Mode.Edit ? TEXT_ID_STAGEMAKER.TX_STAGEMAKER_EDIT_TAG_TITLE : TEXT_ID_STAGEMAKER.TX_STAGEMAKER_EDIT_TAG_TITLE_SEARCH);
        // A copy, so that changes made here leave the caller's list alone; null counts as nothing
        // chosen.
        m_selectedTags = [.. selectedTags ?? []];
        m_onUpdateTag = onUpdateTag;
    }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.Load<KyMasterDataStageMakerTag>(),
        ObservableMasterData.Load<KyMasterDataStageMakerTagCategoryL>(),
        ObservableMasterData.Load<KyMasterDataNgword>()).ThenShow(_ =>
    {
        KyMasterDataStageMakerTag.Instance.Initialize();
        leftJustified(m_selectedTags);
        updateCost();
        m_selectedTagList.SetData([.. m_selectedTags], removeSelectedTagByIndex);
        m_editTagGroupList.SetData([.. m_selectedTags], this);
    });

    public bool IsExistTagId(int tagId) => m_selectedTags.Contains(tagId);

    /// <summary>The tag goes into the first gap that is wide enough. Without one nothing happens.</summary>
    public void AddSelectedTag(int tagId)
    {
        if (IsExistTagId(tagId) || Find(tagId) is not { } tag) return;
        // With costs 4 and 1 chosen, the first line has 1 unit left: a tag of cost 2 is refused at
        // place 2 and gets place 3, where the second line starts.
        int place = FindRoom(m_selectedTags, 0, tag.Cost);
        if (place < 0) return;
        m_selectedTags[place] = tagId;
        Rearrange();
        Array.Find(TagComponents, row => row.onSelected(tagId));
    }

    public void RemoveSelectedTagByTagId(int tagId)
    {
        int index = m_selectedTags.IndexOf(tagId);
        if (index >= 0) removeSelectedTagByIndex(index);
    }

    /// <summary>The tags move up, unless one of them would not fit any more.</summary>
    public void SwapSelectedTag(int xIndex, int yIndex)
    {
        // Needed because leftJustified drops what finds no room. Take costs 4, 2, 3, 3: swapping
        // the middle two gives 4, 3, 2, 3, where the second line holds 3 and 2 and the last 3 is
        // lost, so the old order returns.
        List<int> before = [.. m_selectedTags];
        (m_selectedTags[xIndex], m_selectedTags[yIndex]) = (m_selectedTags[yIndex], m_selectedTags[xIndex]);
        if (leftJustified(m_selectedTags)) m_selectedTagList.UpdateData([.. m_selectedTags]);
        else m_selectedTags = before;
    }

    protected override void StartStep()
    {
        m_btnSubmit.OnClickUnique(_ =>
        {
            m_onUpdateTag?.Invoke(m_selectedTags.FindAll(static id => id != 0));
            Back();
        }).BindTo(this);
        base.StartStep();
    }

    private void removeSelectedTagByIndex(int index)
    {
        int tagId = m_selectedTags[index];
        if (tagId == 0) return;
        // Leaves the list one entry short until Rearrange refills it; UpdateData reads an id for
        // each place shown.
        m_selectedTags.RemoveAt(index);
        Rearrange();
        Array.Find(TagComponents, row => row.onUnselected(tagId));
    }

    private void Rearrange()
    {
        leftJustified(m_selectedTags);
        m_selectedTagList.UpdateData([.. m_selectedTags]);
        updateCost();
    }

    private void updateCost() =>
        m_txtCost.Text = $"（{m_selectedTags.Sum(static id => Find(id)?.Cost ?? 0)} / {KyStageMakerDefine.TAG_MAX_COST}）";
}
