using System.Numerics;
using Engine;
using Engine.Ui;
using Vandrix;
using static Vandrix.KyStageMakerUiUseStageItemAction;

namespace Game.Tests;

/// <summary>What builders press: slots, tools, the catalogue and the backgrounds, by the keys that stand for fingers on them.</summary>
internal sealed class EditorControlsTests
{
    private const int Lawn = 1, Paving = 2, Fence = 101, Stairs = 201, Tree = 601;

    private BattleStage _stage = null!;

    private static KyStageMakerUiFooterMainMenu Footer => KyStageMakerUiFooterMainMenu.Instance;
    private static KyStageMakerStageItemBase? Carried => KyStageMakerActiveStageItem.Instance.SelectedObject;
    private static int CarriedId => Carried == null ? 0 : Carried.StageItemMastId;
    private static KyStageMakerDataHolder Drafts => KyStageMakerDataHolder.Instance;
    private static string Slots => string.Join(' ', Footer.GetAllSlotInfo().Select(static slot => slot.StageItemRecord?.id ?? 0));

    /// <summary>What the catalogue marks as lying in a slot.</summary>
    private static IEnumerable<string> Used => BattleStage.Find<KyStageMakerUiSelectStageItemList>()!.DataSource
        .Where(static entry => entry.IsUse)
        .Select(static entry => $"{entry.StageItemRecord!.id}");

    [SetUp]
    public void Begin()
    {
        _stage = WorkshopStage.Enter();
        Fill(Lawn, Paving, Fence, Stairs);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void A_slot_gives_its_piece_turns_the_one_in_hand_and_lays_it_down_when_it_is_empty()
    {
        Press(Key.D4);
        Assert.That((CarriedId, Carried!.Dir, Footer.CurrentActionType(), Footer.GetTargetSlotInfo()!.SlotIndex),
            Is.EqualTo((Stairs, 0, ActionType.Put, 3)));
        Press(Key.D4);
        Assert.That((CarriedId, Carried!.Dir), Is.EqualTo((Stairs, 1)));
        Press(Key.D1);
        Press(Key.D1);
        Assert.That((CarriedId, Carried!.Dir), Is.EqualTo((Lawn, 0)), "blocks are not turned");
        Footer.SetItem(1, null);
        Press(Key.D2);
        Assert.That((CarriedId, Footer.CurrentActionType(), Footer.GetTargetSlotInfo()),
            Is.EqualTo((0, ActionType.Unselected, (object?)null)));
    }

    [Test]
    public void Flicks_change_the_tool_and_bring_the_next_piece_that_lies_in_no_slot()
    {
        Press(Key.D1);
        Press(Key.V);
        Assert.That((Footer.CurrentActionType(), Carried!.isEraser), Is.EqualTo((ActionType.Erase, true)));
        Press(Key.V);
        Press(Key.V);
        Assert.That((Footer.CurrentActionType(), CarriedId), Is.EqualTo((ActionType.Put, Lawn)), "the last piece again");
        Press(Key.I);
        Assert.That((CarriedId, Slots), Is.EqualTo((Offer(Lawn), $"{Offer(Lawn)} {Paving} {Fence} {Stairs}")));
        Press(Key.Tab);
        Assert.That(Used, Is.EquivalentTo(Slots.Split(' ')), "the catalogue knows");
        Press(Key.Tab);
        Press(Key.K);
        Assert.That(Slots, Is.EqualTo($"{Lawn} {Paving} {Fence} {Stairs}"));
    }

    [TestCase(Stairs, 0, "201 2 101 1", TestName = "A piece from another slot changes places")]
    [TestCase(Tree, 0, "601 2 101 201", TestName = "A new piece pushes the old one out")]
    [TestCase(Lawn, 0, "1 2 101 201", TestName = "The same piece changes nothing")]
    public void A_piece_of_the_catalogue_goes_into_a_slot(int piece, int slot, string slots)
    {
        Press(Key.D1);
        Press(Key.Tab);
        Assert.That(KyStageMakerUiUndoButton.Instance.SceneObject.ActiveSelf, Is.False);
        KyStageMakerUiSelectStageItemMenu.Instance.SelectItem(piece);
        Press(Key.D1 + slot);
        Assert.That((Slots, CarriedId), Is.EqualTo((slots, piece)));
        Assert.That(Used, Is.EquivalentTo(slots.Split(' ')));
        Press(Key.Escape);
        Assert.That((KyStageMakerUiSelectStageItemMenu.Instance.IsOpen, Slots), Is.EqualTo((false, slots)));
    }

    [Test]
    public void The_choice_is_kept_for_each_draft_and_what_is_unknown_gives_way_to_a_free_piece()
    {
        KyStageMakerUiStageItemManager.Instance.SaveSelectedStageItem(3);
        KySave.SaveStageMakerUseItemList(ArrayIntWrapper.Create([Lawn, Lawn, 0, 99999]), 4);
        Open(3);
        Assert.That(Slots, Is.EqualTo($"{Lawn} {Paving} {Fence} {Stairs}"));
        Open(4);
        int[] free = [.. KyMasterDataStageMakerItem.Instance.GetRecordList()
            .Where(static row => row.isDisplay && row.id != Lawn)
            .Select(static row => row.id)];
        Assert.That(Slots, Is.EqualTo($"{Lawn} {Lawn} {free[0]} {free[1]}"));

        static void Open(int editNo) => KyStageMakerUiStageItemManager.Instance.Initialize(
            new common.StageMakerClientStageInfo { editNo = editNo, stageInfo = Drafts.CurrentStageInfo!.stageInfo });
    }

    [Test]
    public void Nothing_is_taken_back_while_pieces_still_shake()
    {
        Press(Key.D1);
        StandWhereBlocksFit();
        int before = WorkshopStage.Builder.CurrentPutCost;
        Button undo = KyStageMakerUiUndoButton.Instance.m_btnUndo;
        _stage.Stage.Press(Key.F);
        _stage.Wait(0.3f);
        _stage.Stage.Press(Key.F);
        _stage.Wait(0.3f);
        Assert.That((WorkshopStage.Builder.CurrentPutCost - before, undo.Interactable), Is.EqualTo((2, false)), "the second one shakes");
        _stage.Wait(0.3f);
        Assert.That(undo.Interactable, Is.True);
        Drafts.IsEditStageItem = false;
        Press(Key.Z);
        Press(Key.Z);
        Assert.That((WorkshopStage.Builder.CurrentPutCost, undo.Interactable, Drafts.IsEditStageItem), Is.EqualTo((before, false, true)));
    }

    [Test]
    public void Hiding_the_surroundings_changes_the_stage_and_opening_their_window_does_not()
    {
        KyStageMakerUiStageItemWindow window = KyStageMakerUiStageItemWindow.Instance;
        Drafts.IsEditStageItem = false;
        Press(Key.G);
        Assert.That((window.IsOpen, window.m_toggleShowBgObject.IsOn, Drafts.IsEditStageItem), Is.EqualTo((true, true, false)));
        window.m_toggleShowBgObject.IsOn = false;
        Assert.That((WorkshopStage.Builder.IsHideBgObject, Drafts.IsEditStageItem), Is.EqualTo((true, true)));
        Press(Key.Escape);
        Assert.That(window.isWidgetState(EWidgetState.Close), Is.True);
    }

    [Test]
    public void The_button_with_two_faces_puts_and_turns_when_a_finger_leaves_it()
    {
        KyStageMakerUiActionButton button = MakeActionButton();
        _stage.Step();
        Drag(button, finger: 1, pixels: 0);
        Assert.That((button.m_itemPut.isEnable, WorkshopStage.Builder.UndoRedoManager.CanUndo), Is.EqualTo((false, false)),
            "nothing to put");
        KyStageMakerUiUseStageItemWindow.Instance.SelectSlot(Footer.GetAllSlotInfo()[0]);
        StandWhereBlocksFit();
        Drag(button, finger: 1, pixels: 30);
        Assert.That((CarriedId, WorkshopStage.Builder.UndoRedoManager.canUndoCnt), Is.EqualTo((Lawn, 1)));
        Drag(button, finger: 1, pixels: 31);
        Assert.That((Carried!.isEraser, WorkshopStage.Builder.UndoRedoManager.canUndoCnt), Is.EqualTo((true, 1)));
        Drag(button, finger: 1, pixels: 31);
        Assert.That((CarriedId, button.m_itemPut.isEnable), Is.EqualTo((Lawn, true)), "the last piece again");
        button.OnPointerDown(new PointerEvent(1));
        Drag(button, finger: 2, pixels: 31);
        Assert.That(CarriedId, Is.EqualTo(Lawn), "a second finger does nothing");
        button.Disable();
        Drag(button, finger: 1, pixels: 0);
        Assert.That(WorkshopStage.Builder.UndoRedoManager.canUndoCnt, Is.EqualTo(1));
    }

    /// <summary>On the slots of the bar.</summary>
    private static KyStageMakerUiActionButton MakeActionButton()
    {
        new SceneObject("Slots").AddComponent<KyStageMakerUiUseStageItemWindow>().m_useStageItemList = Footer.m_useStageItemList;
        var made = new SceneObject("Action");
        made.SetActive(false);
        KyStageMakerUiActionButton button = made.AddComponent<KyStageMakerUiActionButton>();
        button.m_btnAction = made.AddComponent<Button>();
        button.m_itemPut = MakeFace();
        button.m_itemErase = MakeFace();
        made.SetActive(true);
        return button;

        KyStageMakerUiActionButtonItem MakeFace()
        {
            KyStageMakerUiActionButtonItem face = new SceneObject("Face").AddComponent<KyStageMakerUiActionButtonItem>();
            face.m_imgDisable = new SceneObject("Cover").AddComponent<Image>();
            return face;
        }
    }

    private static void Drag(KyStageMakerUiActionButton button, int finger, float pixels)
    {
        var press = new PointerEvent(finger, new Vector2(100, 100));
        button.OnPointerDown(press);
        if (pixels > 0) button.OnDrag(new PointerEvent(finger, new Vector2(100, 100 + pixels)) { PressPosition = press.Position });
        button.OnPointerUp(press);
    }

    /// <summary>For the piece in the builder's hand, and a second one beside it.</summary>
    private void StandWhereBlocksFit()
    {
        foreach (KyStageMakerStageItemBase ground in WorkshopStage.Builder.getStageItemList().Where(static item => item.isGround))
        {
            Vector3 place = ground.Transform.Position + new Vector3(0, 0.5f, 0);
            bool isOpen = Enumerable.Range(0, 45).All(i => WorkshopStage.Builder.getStageItem(
                place + new Vector3(i % 5 - 2, 0.5f + i / 5 % 3, i / 15 * 2 - 2)) == null);
            if (!isOpen) continue;
            WorkshopStage.Hero.Warp(place, Quaternion.Identity, updateTargetPosition: false);
            _stage.Step(5);
            if (WorkshopStage.Builder.canPut(Carried!) == KyStageMakerErrorDefine.PutErrorType.PutErrorType_None) return;
        }
        Assert.Fail("There is no room on the stage.");
    }

    private static int Offer(int piece) => KyMasterDataStageMakerItem.Instance.GetNextRecordOfCategoryById(piece) is { } next
        && next.id != Paving
        ? next.id
        : KyMasterDataStageMakerItem.Instance.GetNextRecordOfCategoryById(Paving)!.id;

    private static void Fill(params int[] pieces)
    {
        for (int i = 0; i < pieces.Length; i++) Footer.SetItem(i, null);
        for (int i = 0; i < pieces.Length; i++) Footer.SetItem(i, KyMasterDataStageMakerItem.Instance.GetRecordById(pieces[i]));
    }

    /// <summary>And waits until what moves has come to rest.</summary>
    private void Press(Key key)
    {
        _stage.Stage.Press(key);
        _stage.Wait(0.5f);
    }
}
