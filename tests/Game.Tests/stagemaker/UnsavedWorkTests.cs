using Engine;
using Engine.Testing;
using Vandrix;

namespace Game.Tests;

/// <summary>What has been built and not saved is not lost, whatever ends the game or the saving.</summary>
internal sealed class UnsavedWorkTests
{
    private const int Slot = 1, Unsaved = KyStageMakerDefine.CONTINUE_DATA_EDIT_NO;

    private static KyStageMakerDataHolder Drafts => KyStageMakerDataHolder.Instance;

    private static int CountOf(int slot) =>
        KyStageMakerUtility.ByteArrayToStageSaveData(KySave.LoadStageMakerEditStageData(slot)?.stageData)?.stageItem.Length ?? 0;

    private static int Standing => WorkshopStage.Builder.getStageItemList().Length;

    [Test]
    public void Closing_the_window_keeps_the_work_and_a_save_makes_it_a_draft()
    {
        using BattleStage stage = WorkshopStage.Enter();
        Application.TellQuit();
        Assert.That(CountOf(Unsaved), Is.Zero, "nothing was built yet");
        WorkshopStage.PutBlock();
        Application.TellQuit();
        Assert.That((CountOf(Unsaved), KySave.LoadStageMakerEditStageData(Unsaved)!.editNo), Is.EqualTo((Standing, Slot)));

        WorkshopStage.PutBlock(8);
        Save();
        Assert.That((CountOf(Slot), CountOf(Unsaved), Drafts.IsEditStageItem), Is.EqualTo((Standing, 0, false)));
    }

    [Test]
    public void Work_is_kept_when_the_player_turns_away_and_within_a_minute_of_each_change()
    {
        using BattleStage stage = WorkshopStage.Enter();
        WorkshopStage.PutBlock();
        Application.SetFocus(false);
        stage.Step(2);
        Assert.That(CountOf(Unsaved), Is.EqualTo(Standing));

        List<int> behind = [];
        for (int i = 0; i < 7; i++)
        {
            WorkshopStage.PutBlock(8 + 2 * i);
            stage.Wait(10);
            behind.Add(Standing - CountOf(Unsaved));
        }
        Assert.That(behind.Max(), Is.LessThan(6), "it is kept although the player never rests");
        stage.Wait(60);
        Assert.That((CountOf(Unsaved), Drafts.IsEditStageItem), Is.EqualTo((Standing, true)),
            "who leaves is still told that it is not saved");

        WorkshopStage.PutBlock(4);
        Application.SetFocus(false);
        WorkshopStage.PutBlock(30);
        Save();
        stage.Step(2);
        Assert.That((CountOf(Slot), CountOf(Unsaved)), Is.EqualTo((Standing, 0)), "nothing older comes after the save");
    }

    [Test]
    public void Who_leaves_while_the_disk_is_full_is_asked_whether_the_work_may_be_lost()
    {
        using BattleStage stage = WorkshopStage.Enter();
        using var disk = new SaveFolder();
        WorkshopStage.PutBlock();
        disk.RefuseWrites($"StageMakerEditStageData{Unsaved}");
        stage.Walk("tap TopTools/MenuButton\ntap ConfigMenu/Exit\nwait 15\ntap ButtonOk\nwait 15");
        Assert.That(BattleStage.Texts(), Has.Some.Contains("磁碟空間不足"));
        stage.Walk("tap ButtonCancel\nwait 90");
        Assert.That(KyBattleManagerSwitcher.battleManager is KyBattleManagerStageMaker { IsGameStarted: true } && Standing > 0);
    }

    [Test]
    public void A_full_disk_leaves_the_former_draft_and_the_work_waits_for_the_next_save()
    {
        using BattleStage stage = WorkshopStage.Enter();
        using var disk = new SaveFolder();
        WorkshopStage.PutBlock();
        Save();
        stage.Walk("tap ButtonOk\nwait 15");
        int saved = Standing;
        WorkshopStage.PutBlock(8);
        disk.RefuseWrites($"StageMakerEditStageData{Slot}");
        Assert.That(Save(), Is.False);
        stage.Step();
        Assert.That((CountOf(Slot), Drafts.IsEditStageItem), Is.EqualTo((saved, true)));
        string saying = KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_SAVED_STAGE_LOCAL_MODE);
        Assert.That(BattleStage.Texts(), Has.None.EqualTo(saying).And.Some.Contains("磁碟空間不足"));
        Application.TellQuit();
        Assert.That(CountOf(Unsaved), Is.EqualTo(saved + 1));
    }

    [Test]
    public void A_copy_that_the_disk_has_no_room_for_is_not_told_as_saved()
    {
        using BattleStage stage = WorkshopStage.Enter();
        using var disk = new SaveFolder();
        disk.RefuseWrites($"StageMakerEditStageData{Slot + 1}");
        bool? isCopied = null;
        Drafts.CopyEditStageInfo(Drafts.CurrentStageInfo!, Slot + 1).Subscribe(_ => isCopied = true, _ => isCopied = false);
        stage.Step();
        Assert.That((isCopied, Drafts.ClientStageInfoList.Exists(static draft => draft.editNo == Slot + 1)),
            Is.EqualTo(((bool?)false, false)));
        Assert.That(BattleStage.Texts(),
            Has.None.EqualTo(KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_SAVED_STAGE_LOCAL_MODE)));
    }

    [Test]
    public void A_failed_upload_keeps_the_work_and_the_next_one_brings_it_to_the_server()
    {
        using BattleStage stage = WorkshopStage.Enter(isSignedIn: true);
        Assert.That(KyGameStatus.Instance.IsLocalSaveMode, Is.False);
        WorkshopStage.PutBlock();
        stage.Servers.Stop();
        bool isSaved = false;
        Drafts.SaveEditStageInfo(Drafts.CurrentStageInfo, false, true).Subscribe(_ => isSaved = true, static _ => { });
        stage.Walk("until 重試");
        Assert.That((CountOf(Slot), CountOf(Unsaved), Drafts.IsEditStageItem), Is.EqualTo((0, Standing, true)));

        stage.Servers.Start();
        stage.Walk("tap 重試");
        stage.Until(() => isSaved, "the draft is on the server");
        Assert.That((CountOf(Slot), CountOf(Unsaved), Drafts.IsEditStageItem), Is.EqualTo((Standing, 0, false)));
    }

    [Test]
    public void A_trial_without_a_login_that_fails_leads_to_the_login()
    {
        using BattleStage stage = WorkshopStage.Enter();
        KyStageMakerUtility.MoveToTrialScene(
            WorkshopStage.Builder.CreateStageSaveData(), Drafts.CurrentStageInfo!, KyStageMakerDefine.ReturnPlace.StageMakerEditMode);
        stage.Until(static () => KyBattleManagerSwitcher.battleManager is KyBattleManagerTrial { IsGameStarted: true },
            "the trial has begun", 60);
        stage.Manager.ShowLoadError();
        stage.Walk("tap @NETWORK.TX_ERROR_GAME_LOAD_TIMEOUT_RETURN");
        stage.Until(static () => BattleStage.Find<Main.MainControl>() != null, "the home is open", 60);
        stage.Wait(1);
        Assert.That((KyGameStatus.Instance.IsLocalSaveMode, KyGameStatus.Instance.user?.userId), Is.EqualTo((false, (int?)null)));
    }

    [Test]
    public void A_ground_that_does_not_come_leads_home_and_the_work_is_kept()
    {
        using BattleStage stage = WorkshopStage.Enter();
        WorkshopStage.PutBlock();
        int standing = Standing;
        KyMasterDataStageMakerStageRecord other = KyMasterDataStageMakerStage.Instance.GetRecordList()[1];
        other.bg_scene_name = "sm_nowhere";
        ((KyBattleManagerStageMaker)stage.Manager).changeBackground(other.id);
        stage.Walk("tap InfomationDialog/ButtonOk within 300");
        Assert.That(LoggedErrors.Take(), Has.Length.EqualTo(1));
        Assert.That(CountOf(Unsaved), Is.EqualTo(standing));
        stage.Until(static () => BattleStage.Find<Main.MainControl>() != null, "the home is open", 60);
    }

    private static bool Save()
    {
        bool isSaved = false;
        Drafts.SaveEditStageInfo(Drafts.CurrentStageInfo, false, true).Subscribe(_ => isSaved = true, static _ => { });
        return isSaved;
    }
}
