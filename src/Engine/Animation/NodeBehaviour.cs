namespace Engine;

/// <summary>Code that belongs to a node of an <see cref="AnimationGraph"/>.</summary>
public abstract class NodeBehaviour
{
    protected internal virtual void NodeCreated(GraphNode node) { }
}
