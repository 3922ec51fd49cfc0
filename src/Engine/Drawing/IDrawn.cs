namespace Engine;

/// <summary>A component that has something to show. While it runs it is asked once a frame, after all steps.</summary>
public interface IDrawn
{
    /// <summary>Describes what it shows now; it knows no camera, since several may draw it.</summary>
    void AddTo(RenderList list);
}
