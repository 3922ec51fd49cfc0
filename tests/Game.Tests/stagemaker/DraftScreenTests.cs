using common;
using Engine.Ui;
using Main.Common;

namespace Game.Tests;

/// <summary>The screens around the stage editor: drafts, places to save in, names.</summary>
public sealed class DraftScreenTests
{
    private const int UnknownGround = 999, OwnPlace = 1;

    private BattleStage _stage = null!;

    private static KyStageMakerDataHolder Holder => KyStageMakerDataHolder.Instance;
    private static KyStageMakerViewManager Menus => KyStageMakerViewManager.Instance;
    private static int[] Places => [.. Holder.ClientStageInfoList.Select(static draft => draft.editNo).Order()];

    [TearDown]
    public void Leave() => _stage.Dispose();

    private void Open(MainContentView screen, Action show)
    {
        show();
        _stage.Until(() => screen.IsVisible, "the screen is shown");
        _stage.Step(30);
    }

    private void OpenPlaces() => Open(Menus.m_viewSelectSaveStage!, static () =>
        Menus.ShowSelectSaveStage(true, KyStageMakerUiSelectSaveStageView.Mode.Overwrite, Holder.CurrentStageInfo!));

    /// <summary>It moves the focus, and the lists with it.</summary>
    private static void CheckKeys() => Assert.That(ShownObjects.OutOfKeysReach().Select(ShownObjects.Describe), Is.Empty);

    private static StageMakerClientStageInfo Draft(string name, int slot, int ground = 1) => new()
    {
        editNo = slot,
        stageInfo = new StageMakerStageInfo { stageName = name, baseStageId = ground },
        stageData = KyStageMakerUtility.StageSaveDataToByteArray(new KyStageMakerStageSaveData()),
    };

    [Test]
    public void A_save_that_fails_changes_neither_the_places_nor_the_stage_that_is_built()
    {
        _stage = WorkshopStage.Enter(isSignedIn: true);
        OpenPlaces();
        _stage.Walk("tap Places/@STAGEMAKER.TX_STAGEMAKER_DETAIL_SAVE\nwait 20\ntap ButtonOk\nuntil TopTools/MenuButton\nwait 20");
        Assert.That(Places, Is.EqualTo(new[] { OwnPlace }));

        OpenPlaces();
        _stage.Servers.Stop();
        _stage.Walk("tap Places/@STAGEMAKER.TX_STAGEMAKER_DETAIL_SAVE\ntap ButtonClose within 900\nwait 30\nuntil SelectSaveStage/Board");
        Assert.That((Holder.CurrentStageInfo!.editNo, Places), Is.EqualTo((OwnPlace, new[] { OwnPlace })));

        _stage.Servers.Start();
        _stage.Walk("tap Places/@STAGEMAKER.TX_STAGEMAKER_DETAIL_SAVE\nwait 20\ntap ButtonOk within 900\nuntil TopTools/MenuButton");
        Assert.That((Holder.CurrentStageInfo!.editNo, Places), Is.EqualTo((OwnPlace + 1, new[] { OwnPlace, OwnPlace + 1 })));
    }

    [Test]
    public void Drafts_on_ground_that_this_version_does_not_know_stay_and_are_never_saved_over_unasked()
    {
        _stage = WorkshopStage.Enter();
        KySave.SaveStageMakerEditStageData(Draft("From tomorrow", 2, UnknownGround), 2);
        KySave.SaveStageMakerEditStageData(Draft("Half done", 3, UnknownGround), KyStageMakerDefine.CONTINUE_DATA_EDIT_NO);
        Holder.LoadLocalEditStageInfo();
        Open(Menus.m_viewSelectEditStage!, static () => Menus.ShowSelectEditStageList(false, Holder.ClientStageInfoList));
        _stage.Walk("tap ButtonOk\nuntil Drafts/From tomorrow\ntap Drafts/Half done until @STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL");
        Assert.That(KySave.LoadStageMakerEditStageData(KyStageMakerDefine.CONTINUE_DATA_EDIT_NO), Is.Not.Null);
        _stage.Walk("wait 15\ntap ButtonOk\nwait 15");

        OpenPlaces();
        _stage.Walk("tap Places/@MAIN.TX_HOME_COMMON_SELECT\nuntil StageDetail/From tomorrow");

        _stage.Walk("wait 20\ntap ButtonClose\nuntil SelectSaveStage/Board\nwait 20");
        CheckKeys();
    }

    [Test]
    public void With_all_places_taken_a_copy_replaces_another_draft_and_leads_back_to_the_one_that_was_copied()
    {
        _stage = WorkshopStage.Enter();
        for (int slot = 1; slot <= KyStageMakerDefine.TOTAL_STAGE_EDIT_SLOT_NUM; slot++)
            KySave.SaveStageMakerEditStageData(Draft($"Pier {slot}", slot), slot);
        Holder.LoadLocalEditStageInfo();
        Open(Menus.m_viewStageDetail!, static () => Menus.ShowStageDetail(
            true,
            KyStageMakerUiStageDetailView.Mode.EditStage,
            new KyStageMakerUiStageDetailView.StageDetailInfo { ClientStageInfo = Holder.ClientStageInfoList.Find(static draft => draft.editNo == 1) }));
        _stage.Walk("tap StageDetail/Copy\nuntil Places/Pier 2\nwait 20");
        Assert.That(Menus.m_viewSelectSaveStage!.m_stageList.DataSource.Select(static row => row.clientStageInfo.editNo), Has.No.Member(1));

        _stage.Walk("tap Places/Choose\nuntil StageDetail/Pier 2\ntap StageDetail/Overwrite\nwait 20\ntap ButtonOk\n"
            + "until @STAGEMAKER.TX_STAGEMAKER_DIALOG_SAVED_STAGE_LOCAL_MODE\nwait 20\ntap ButtonOk\nuntil StageDetail/Copy\nwait 20");
        Assert.That(Menus.m_viewStageDetail!.m_txtTitle.Text, Is.EqualTo("Pier 1"));
        Assert.That(KySave.LoadStageMakerEditStageData(2)!.stageInfo!.stageName, Is.EqualTo("Pier 1"));
        _stage.Walk("tap ButtonClose\nuntil TopTools/MenuButton");
    }

    /// <summary>Below the drafts lies an editor without a stage, which nothing leads out of.</summary>
    [Test]
    public void From_the_places_for_a_copy_the_player_comes_back_to_the_drafts_and_never_past_them()
    {
        _stage = WorkshopStage.Enter();
        for (int slot = 1; slot <= KyStageMakerDefine.TOTAL_STAGE_EDIT_SLOT_NUM; slot++)
            KySave.SaveStageMakerEditStageData(Draft($"Pier {slot}", slot), slot);
        _stage.Walk("tap MenuButton\nuntil ConfigMenu/Exit\nwait 30\ntap ConfigMenu/Exit\nwait 20\ntap ButtonOk\n"
            + "until SelectEditStage/Board within 3000\nwait 40\ntap Drafts/Pier 1\ntap StageDetail/Copy\nuntil Places/Pier 2\nwait 20");
        Assert.That(ShownObjects.Pressable().Select(ShownObjects.Describe), Has.None.Contains("CloseAll"));
        _stage.Walk("tap ButtonClose\nuntil StageDetail/Copy\nwait 20\ntap ButtonClose\nuntil SelectEditStage/Board");
    }

    [Test]
    public void Who_presses_back_while_the_editor_opens_is_not_asked_to_leave_it()
    {
        _stage = WorkshopStage.Enter();
        _stage.Walk("tap MenuButton\nuntil ConfigMenu/Exit\nwait 30\ntap ConfigMenu/Exit\nwait 20\ntap ButtonOk\n"
            + "until SelectEditStage/Board within 3000\nwait 40\ntap Draft(Clone)/Open\nuntil SelectBaseStage/Board\nwait 40\n"
            + "tap Stages/Ground(Clone)\nwait 8\nkey Escape\nwait 4\nkey Escape\nwait 4\nkey Escape\ntap TopTools/MenuButton within 900");
    }

    [Test]
    public void Names_and_comments_are_checked_before_they_are_saved()
    {
        _stage = WorkshopStage.Enter();
        StageMakerClientStageInfo draft = Draft("Pier", 2);
        draft.stageInfo!.tags.AddRange([101, 201]);
        KySave.SaveStageMakerEditStageData(draft, 2);
        Holder.LoadLocalEditStageInfo();
        draft = Holder.ClientStageInfoList.Single();
        StageMakerStageInfo info = draft.stageInfo!;
        KyStageMakerUiEditStageInfoView screen = Menus.m_viewEditStageInfo!;
        Open(screen, () => Menus.ShowEditStageInfo(true, draft));

        Save("   ", "", "TX_STAGEMAKER_EDIT_INFO_ERROR_EMPTY_STAGE_NAME");
        Save("my bastard pier", "", "TX_STAGEMAKER_EDIT_INFO_ERROR_INVALID_STAGE_NAME");
        Assert.That((screen.m_inputName.Text, screen.m_txtNameLen.Text), Is.EqualTo(("my*pier", "7")));
        Assert.That(Stored(), Is.EqualTo("Pier||101,201"));

        Save("Mill", "for a bastard", "TX_STAGEMAKER_DIALOG_SAVED");
        Assert.That(Stored(), Is.EqualTo("Mill|fora*|101,201"));
        long saved = info.localModiDt;
        _stage.Wait(2);
        Save("Mill", "fora*", "TX_STAGEMAKER_DIALOG_SAVED");
        Assert.That(info.localModiDt, Is.EqualTo(saved), "nothing had changed");
        CheckKeys();

        void Save(string name, string comment, string answer)
        {
            screen.m_inputName.InputField.Text = name;
            screen.m_inputComment.InputField.Text = comment;
            _stage.Walk($"tap EditStageInfo/Save\nuntil @STAGEMAKER.{answer}\nwait 15\ntap ButtonOk\nwait 15");
        }

        static string Stored()
        {
            StageMakerStageInfo stored = KySave.LoadStageMakerEditStageData(2)!.stageInfo!;
            return $"{stored.stageName}|{stored.stageComment}|{string.Join(',', stored.tags)}";
        }
    }
}
