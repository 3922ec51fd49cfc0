namespace Engine.Ui;

/// <summary>Something visible on a canvas: it makes triangles, which are kept until it changes.</summary>
[Requires(typeof(RectTransform))]
public abstract class Graphic : Component
{
    private readonly List<UiVertex> _mesh = [];
    private bool _isMeshDirty = true;
    private Rect _meshRect;
    private int _meshAtlas;

    [TemplateField]
    public Color Color
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            SetVerticesDirty();
        }
    } = Color.White;

    /// <summary>Catches touches, whatever its colour; an invisible one does too.</summary>
    [TemplateField]
    public bool IsTouchTarget { get; set; } = true;

    /// <summary>A surface of its own, shared by all who have it; it costs a draw call. None: the usual one.</summary>
    [TemplateField]
    public Material? Material
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            SetVerticesDirty();
        }
    }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>A widget's state, over the graphic's own colour.</summary>
    internal Color Tint
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            (Transform as RectTransform)?.ShownBy?.MarkDirty();
        }
    } = Color.White;

    /// <summary>In place of the own colour, while the widget on whose face the graphic stands is switched off.</summary>
    internal Color? StandInColor
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            SetVerticesDirty();
        }
    }

    /// <summary>The one to draw with.</summary>
    protected Color ShownColor => StandInColor is { } color ? color with { A = color.A * Color.A } : Color;

    /// <summary>The nearest one above.</summary>
    public Canvas? Canvas => Canvas.FindAbove(Transform);

    /// <summary>What the triangles show; null: a plain white one.</summary>
    internal virtual Texture? Picture => null;

    /// <summary>The part of it that their places refer to, in pixels from the upper left.</summary>
    internal virtual Rect PictureArea => Picture is { } texture ? new Rect(0, 0, texture.Width, texture.Height) : default;

    /// <summary>What a layout gives it, unless a layout element says otherwise; 0 for the width, 1 for the height.</summary>
    internal virtual float PreferredSize(int axis) => 0;

    /// <summary>Whether the picture may be kept in the atlas and drawn together with others.</summary>
    internal virtual bool IsInAtlas => true;

    /// <summary>Units of the canvas for each of the picture's pixels.</summary>
    internal virtual float PictureScale => 1;

    /// <summary>Its triangles show glyphs; they lie on whole pixels and have to stay there.</summary>
    internal virtual bool IsText => false;

    /// <summary>Pixels of the screen for each unit, while triangles are made.</summary>
    internal float MeshScale { get; private set; } = 1;

    /// <summary>The triangles are made anew when the graphic is next drawn.</summary>
    public void SetVerticesDirty()
    {
        _isMeshDirty = true;
        (Transform as RectTransform)?.ShownBy?.MarkDirty();
    }

    /// <summary>Adds three corners for each triangle to the empty list.</summary>
    protected virtual void BuildMesh(List<UiVertex> triangles)
    {
        Rect r = RectTransform.Rect;
        if (r is { Width: > 0, Height: > 0 }) triangles.AddQuad(r, new Rect(0, 0, 1, 1), ShownColor.ToBytes());
    }

    protected internal override void EnablingStep()
    {
        if (RectTransform.Graphic is { } other && other != this) Log.Error($"\"{Name}\" has two graphics; only the {GetType().Name} is drawn.");
        RectTransform.Graphic = this;
        LayoutPass.Mark(RectTransform);
        SetVerticesDirty();
    }

    protected internal override void DisablingStep()
    {
        if (RectTransform.Graphic == this) RectTransform.Graphic = null;
        RectTransform.ShownBy?.MarkDirty();
    }

    /// <summary>The triangles with all mesh effects applied.</summary>
    /// <param name="scale">pixels for each unit of the canvas</param>
    internal List<UiVertex> GetMesh(float scale, int atlasVersion)
    {
        Rect rect = RectTransform.Rect;
        if (!_isMeshDirty && rect == _meshRect && scale == MeshScale && atlasVersion == _meshAtlas) return _mesh;
        _isMeshDirty = false;
        _meshRect = rect;
        MeshScale = scale;
        _meshAtlas = atlasVersion;
        _mesh.Clear();
        try
        {
            BuildMesh(_mesh);
            for (int i = 0; i < SceneObject.ComponentCount; i++)
                if (SceneObject.GetComponentAt(i) is MeshEffect { IsRunning: true } effect) effect.ModifyMesh(_mesh);
        }
        catch (Exception e)
        {
            Log.Uncaught(e, this);
            _mesh.Clear();
        }
        return _mesh;
    }
}
