namespace Engine.Ui;

// Components take part in pointer events by these contracts. An event goes to the touched object or the nearest one above it
// that has an enabled component for its kind, and there to all such components, in their order.

public interface IPointerDown { void OnPointerDown(PointerEvent e); }

/// <summary>For the pressed object, wherever the finger is by then.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent e); }

/// <summary>Pressed and released on the same object; after the release and the end of a drag, which may prevent it.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>The finger has come down on what could be dragged.</summary>
public interface IPotentialDrag { void OnPotentialDrag(PointerEvent e); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }

/// <summary>Only this contract makes an object one that is dragged; never called in the frame of the release.</summary>
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>The mouse wheel was turned over the object.</summary>
public interface IWheel
{
    /// <summary>False: the next one above gets it.</summary>
    bool OnWheel(PointerEvent e);
}
