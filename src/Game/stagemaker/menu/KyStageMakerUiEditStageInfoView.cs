/*
 * Lets the player change the name, comment and tags of a stage and saves them. Ready must hand
 * over the stage before BeforeDisplay, which loads the texts and tag tables and fills the fields
 * from it. Edits stay in the input fields and m_displayTags until the save button is pressed; then
 * lengths and words are checked, and Save writes them into the stage and stores it. If storing
 * fails, the old values are written back into the same object.
 */
using Main;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Util;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

/// <summary>Name, comment and tags of a draft.</summary>
public sealed class KyStageMakerUiEditStageInfoView : MainContentView
{
    public ScrollView m_scroll = null!;
    public CorrectedInputField m_inputName = null!, m_inputComment = null!;

    /// <summary>How long the texts are, and may be.</summary>
    public TextLabel m_txtNameLen = null!, m_txtNameLimit = null!, m_txtCommentLen = null!, m_txtCommentLimit = null!;
    public MultiLineInputFieldResizer m_resizerComment = null!;
    public KyStageMakerUiTagList m_tagList = null!;
    public Button m_btnSelectTab = null!, m_btnSave = null!;

    private common.StageMakerClientStageInfo m_targetStageInfo = null!;
    /// <summary>
    /// A copy of the tags, so that choosing others leaves the stage alone until Save.
    /// </summary>
    private List<int> m_displayTags = [];

    private common.StageMakerStageInfo Stage => m_targetStageInfo.stageInfo!;

    public void Ready(common.StageMakerClientStageInfo targetStageInfo) => m_targetStageInfo = targetStageInfo;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER),
        ObservableMasterData.Load<KyMasterDataStageMakerTag>(),
        ObservableMasterData.Load<KyMasterDataStageMakerTagCategoryL>()).ThenShow(_ =>
    {
        KyMasterDataStageMakerTag.Instance.Initialize();
        m_scroll.VerticalNormalizedPosition = 1;
        SetLimit(m_inputName, m_txtNameLimit, KyStageMakerDefine.STAGE_NAME_LENGTH_LIMIT);
        SetLimit(m_inputComment, m_txtCommentLimit, KyStageMakerDefine.STAGE_COMMENT_LENGTH_LIMIT);
        m_inputName.InputField.Text = Stage.stageName;
        m_resizerComment.Init(Stage.stageComment);
        updateTags(Stage.tags);
    });

    protected override void StartStep()
    {
        m_inputName.LengthLabel = m_txtNameLen;
        m_inputComment.LengthLabel = m_txtCommentLen;
        m_inputComment.InputField.ValueChanged.Add(m_resizerComment.SetData);
        // While the player types, the resizer follows the raw text; at the end it gets what
        // InputAfterProc returns.
        m_inputComment.OnEndEdit(text => m_resizerComment.SetData(MainUtility.InputAfterProc(
            text, m_inputComment.InputField, m_txtCommentLen, m_inputComment.LengthLimit, aIsCheckLineFeed: true, richOn: false)));
        // The tag view gets updateTags as its callback, through which the chosen tags come back
        // into m_displayTags.
        m_btnSelectTab.OnClickUnique(_ => KyStageMakerViewManager.Instance.ShowEditStageTag(
            true, KyStageMakerUiEditTagView.Mode.Edit, m_displayTags, updateTags)).BindTo(this);
        m_btnSave.OnClickUnique(_ =>
        {
            // The order counts: after a length error the word check, which masks the texts, does
            // not run, and the player gets one dialog instead of two.
            if (checkInputFieldsLen() && checkInputTxt()) Save();
        }).BindTo(this);
        base.StartStep();
    }

    private static void SetLimit(CorrectedInputField field, TextLabel label, int limit)
    {
        field.LengthLimit = limit;
        label.Text = $"{limit}";
    }

    private static void Tell(TEXT_ID_MAIN title, string message) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(KyMasterDataText.GetText(title), message, null, null);

    private static void showSavedDialogAndBack() => KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_SAVED);

    private void updateTags(List<int> tags)
    {
        // Two separate copies: the list passed in can be the stage's own, and the tag list on
        // screen does not share m_displayTags either.
        m_displayTags = [.. tags];
        m_tagList.SetData([.. tags], null);
    }

    private bool checkInputFieldsLen()
    {
        if (m_inputName.IsLessThanLimit() && m_inputComment.IsLessThanLimit()) return true;
        Tell(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_ERROR_TEXT_LENGTH_EXCEED_ITEM));
        return false;
    }

    /// <summary>Words that must not be shown are masked in both texts. Only the name is refused for them.</summary>
    private bool checkInputTxt()
    {
        TEXT_ID_STAGEMAKER? error = null;
        if (MainUtility.IsBlank(m_inputName.Text)) error = TX_STAGEMAKER_EDIT_INFO_ERROR_EMPTY_STAGE_NAME;
        else if (!MainUtility.CheckInputField(m_inputName.InputField, m_txtNameLen))
            error = TX_STAGEMAKER_EDIT_INFO_ERROR_INVALID_STAGE_NAME;
        // Called for the masking alone. It runs even when the name has failed, and its result is
        // not used because the comment is not refused.
        MainUtility.CheckInputField(m_inputComment.InputField, m_txtCommentLen);
        if (error is { } reason) Tell(TEXT_ID_MAIN.TX_MAIN_COMMON_WINDOW_ERROR_TITLE, KyMasterDataText.GetText(reason));
        return error is null;
    }

    /// <summary>
    /// Runs after checkInputTxt, so masked texts are what is compared and stored. The old tags are
    /// copied because Write empties the stage's list in place; without the copy there would be
    /// nothing to put back.
    /// </summary>
    private void Save()
    {
        (string name, string comment, List<int> tags) before = (Stage.stageName, Stage.stageComment, [.. Stage.tags]);
        // When nothing has changed the player gets the same dialog, but nothing is stored.
        if (before.name == m_inputName.Text && before.comment == m_inputComment.Text
            && KyStageMakerUtility.IsMatchTags(before.tags, m_displayTags))
        {
            showSavedDialogAndBack();
            return;
        }
        // Held in a local because Ready can set another target before the answer comes; the old
        // values must go back to the stage they were taken from.
        common.StageMakerStageInfo stage = Stage;
        // The stage is changed before the save, since SaveEditStageInfo is given the whole object
        // and not the single values.
        Write(stage, m_inputName.Text, m_inputComment.Text, m_displayTags);
        KyStageMakerDataHolder.Instance.SaveEditStageInfo(m_targetStageInfo, isContinueData: false, isGenerateStageData: false)
            .Subscribe(static _ => showSavedDialogAndBack(), _ => Write(stage, before.name, before.comment, before.tags))
            .BindTo(this);
    }

    /// <summary>
    /// The tags passed in must not be the stage's own list, as Clear would empty it before AddRange
    /// reads it. The stage keeps its list object, so whoever else holds that list sees the new
    /// tags.
    /// </summary>
    private static void Write(common.StageMakerStageInfo stage, string name, string comment, List<int> tags)
    {
        stage.stageName = name;
        stage.stageComment = comment;
        stage.tags.Clear();
        stage.tags.AddRange(tags);
    }
}
