using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>The picture of a note on the lane; a held one has a bar and a tail behind its head.</summary>
public sealed class KyMiniGameDizeZiverNoteObject : Component
{
    public Image imgButton = null!, imgLong = null!;
    public RectTransform longEndRoot = null!;
    public Image imgLongEnd = null!;

    /// <summary>For A, for B and for both.</summary>
    public Sprite[] buttonImages = [];
    public Vector3 singleScale = Vector3.One, multiScale = Vector3.One;
    private int paramIdx;

    public int NoteIndex { get => paramIdx; set => paramIdx = value; }
    public bool IsActiveSelf => SceneObject.ActiveSelf;

    public void Initialize() => SetActive(false);
    public void SetActive(bool active) => SceneObject.SetActive(active);
    public void SetPosition(Vector3 position) => Transform.LocalPosition = position;

    public void SetParam(int index, in NotesParam param, int siblingIdx)
    {
        paramIdx = index;
        int face = param.Button switch { NOTE_BTN_AB => 2, NOTE_BTN_B => 1, NOTE_BTN_A => 0, _ => -1 };
        if (face >= 0)
        {
            imgButton.Sprite = buttonImages[face];
            Transform.LocalScale = face == 2 ? multiScale : singleScale;
        }
        if (param.NoteType == NOTE_TYPE_LONG_START)
        {
            SetLongStartNote(param);
            imgLongEnd.Sprite = imgButton.Sprite;
        }
        else if (param.NoteType == NOTE_TYPE_SHORT) SetShortNote(param);
        Transform.SiblingIndex = siblingIdx;
    }

    public void SetShortNote(in NotesParam param) => ShowTail(false);

    public void SetLongStartNote(in NotesParam param)
    {
        var bar = (RectTransform)imgLong.Transform;
        // The picture of a note for both buttons is larger, and its bar with it.
        float length = param.Length / Transform.LocalScale.X;
        bar.SizeDelta = bar.SizeDelta with { X = length };
        longEndRoot.LocalPosition = longEndRoot.LocalPosition with { X = -length };
        ShowTail(true);
    }

    /// <summary>The end of a held note has no picture of its own.</summary>
    public void SetLongEndNote(in NotesParam param) { }

    private void ShowTail(bool isShown)
    {
        imgLong.SceneObject.SetActive(isShown);
        longEndRoot.SceneObject.SetActive(isShown);
    }
}
