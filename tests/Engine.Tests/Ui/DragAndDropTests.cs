/*
 * Checks dragging cards onto each other inside a scrolling list. Open builds a new stage with
 * three objects, each both a Card that can be dragged and a Slot that can receive. Touches go
 * through Move, and the callbacks of Card and Slot write to s_heard, whose order the tests
 * compare. A card that refuses to be dragged leaves the movement to the list.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class DragAndDropTests
{
    private static readonly Vector2 s_middle = new(540, 960);
    /// <summary>
    /// Static so that the nested components can reach it; Open empties it before each test.
    /// </summary>
    private static readonly List<string> s_heard = [];

    private sealed class Card : DragSupport<Card>
    {
        public bool IsFixed;
        public override bool CanDrag(PointerEvent e) => !IsFixed;
        public override void Dropped(bool success) => s_heard.Add($"{Name} {(success ? "dropped" : "failed")}");

        /// <summary>
        /// Data is what the slots will be handed. The picture hangs on DragPoint, so it follows the
        /// finger while the card stays in the list.
        /// </summary>
        protected override void InitDrag(PointerEvent e)
        {
            Data = this;
            s_heard.Add($"{Name} dragged");
            Screens.Add<Image>(DragPoint, 80, 80, "picture");
        }
    }

    private sealed class Slot : Component, IDropSupport<Card>
    {
        /// <summary>
        /// Card and slot are on the same object, so without this a card could be dropped on itself.
        /// </summary>
        public bool CanReceiveDrop(Card data, PointerEvent e) => data.SceneObject != SceneObject;
        public void Drop(Card data, PointerEvent e) => s_heard.Add($"{data.Name} on {Name}");
        public void DropCanceled(Card data, PointerEvent e) => s_heard.Add($"not on {Name}");
    }

    private Stage _stage = null!;
    private ScrollView _list = null!;
    private Card[] _cards = [];

    /// <summary>Three cards side by side in a list that scrolls.</summary>
    [SetUp]
    public void Open()
    {
        s_heard.Clear();
        _stage = new Stage();
        _list = Screens.Add<ScrollView>(Screens.OpenCanvas(), 400, 400, "list");
        _list.SceneObject.AddComponent<Image>();
        _list.Content = Screens.Box(_list, 400, 1000);
        _cards = new Card[3];
        // The cards are 90 wide and 100 apart: card 0 covers -45 to 45 from the middle, card 1
        // covers 55 to 145, card 2 covers 155 to 245.
        for (int i = 0; i < 3; i++)
        {
            _cards[i] = Screens.Add<Card>(_list.Content, 90, 90, $"{i}");
            _cards[i].SceneObject.AddComponent<Image>();
            _cards[i].SceneObject.AddComponent<Slot>();
            ((RectTransform)_cards[i].Transform).AnchoredPosition = new Vector2(i * 100, 0);
        }
    }

    [TearDown]
    public void Close() => _stage.Dispose();

    /// <summary>
    /// Takes the position as an offset from the middle, and steps after each touch so that it is
    /// handled in a frame of its own.
    /// </summary>
    private void Move(InputKind kind, float x, float y = 0, int finger = 0)
    {
        _stage.Touch(kind, s_middle + new Vector2(x, y), finger);
        _stage.Step();
    }

    [Test]
    public void A_card_is_dropped_on_the_one_under_the_finger()
    {
        Move(InputKind.TouchDown, 0);
        Move(InputKind.TouchMove, 30);
        // The point follows the finger: 540 + 30 = 570.
        Assert.That(_cards[0].DragPoint.Position, Is.EqualTo(new Vector3(570, 960, 0)));
        // Passing over card 1 makes it a possible target; leaving it for card 2 gives "not on 1".
        Move(InputKind.TouchMove, 100);
        Move(InputKind.TouchMove, 200);
        Move(InputKind.TouchUp, 200);
        Assert.That(s_heard, Is.EqualTo(new[] { "0 dragged", "not on 1", "0 on 2", "0 dropped" }));
        s_heard.Clear();
        Move(InputKind.TouchDown, 0);
        Move(InputKind.TouchMove, 30);
        // At 10 the finger is still over card 0, whose slot refuses it, so no slot is heard and
        // the drag fails.
        Move(InputKind.TouchUp, 10);
        Assert.That(s_heard, Is.EqualTo(new[] { "0 dragged", "0 failed" }), "not on itself");
    }

    /// <summary>
    /// The cases are 0 for a second finger, 1 for a pause and 2 for hiding the card. Each comes
    /// while the card is over card 1, so that slot must be told as well.
    /// </summary>
    [TestCase(0)]
    [TestCase(1)]
    [TestCase(2)]
    public void A_second_finger_a_pause_and_hiding_cancel_the_drag(int what)
    {
        Move(InputKind.TouchDown, 0);
        Move(InputKind.TouchMove, 100);
        if (what == 0) Move(InputKind.TouchDown, 0, 500, 1);
        else if (what == 1) Application.SetPaused(true);
        else _cards[0].SceneObject.SetActive(false);
        _stage.Step();
        // The finger goes on to card 2 and lifts there, which must add nothing once the drag is
        // cancelled.
        Move(InputKind.TouchMove, 200);
        Move(InputKind.TouchUp, 200);
        Assert.That(s_heard, Is.EqualTo(new[] { "0 dragged", "not on 1", "0 failed" }));
    }

    [Test]
    public void What_cannot_be_dragged_scrolls_the_list()
    {
        _cards[0].IsFixed = true;
        float before = _list.Content!.AnchoredPosition.Y;
        Move(InputKind.TouchDown, 0);
        Move(InputKind.TouchMove, 0, 20);
        Move(InputKind.TouchMove, 0, 60);
        // The first 20 only start the scrolling; the list then moves by the rest, 60 - 20 = 40.
        Assert.That(_list.Content.AnchoredPosition.Y, Is.EqualTo(before + 40));
        Move(InputKind.TouchUp, 0, 60);
        Assert.That((_list.IsDragged, s_heard.Count), Is.EqualTo((false, 0)));
    }
}
