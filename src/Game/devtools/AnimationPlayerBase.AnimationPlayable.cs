/*
 * Wraps an outer node and the mixer behind it, so that AnimationPlayer can address the mixer's
 * inputs by the places in its list of states. NodeCreated sets both nodes, and the other members
 * need it to have run. Weights and connections set here concern only the mixer, since the link to
 * the outer node stays fixed.
 */
namespace Vandrix;

public abstract partial class AnimationPlayerBase
{
    /// <summary>The node that the animator shows, and the mixer behind it, which the clips lead into.</summary>
    public sealed class AnimationPlayable : NodeBehaviour
    {
        private GraphNode _mixer = null!;

        public GraphNode Playable { get; private set; } = null!;
        public GraphNode Mixer => _mixer;
        public AnimationGraph Graph => Playable.Graph;

        public void SetInputCount(int count) => _mixer.InputCount = count;
        public void SetInputWeight(int index, float weight) => _mixer.SetInputWeight(index, weight);
        public void ConnectInput(int index, GraphNode node) => _mixer.Connect(index, node);
        public void DisconnectInput(int index) => _mixer.Disconnect(index);

        public void DisconnectInputs()
        {
            for (int i = 0; i < _mixer.InputCount; i++) _mixer.Disconnect(i);
        }

        /// <summary>None when nothing leads into it.</summary>
        public GraphNode? GetInput(int index) => _mixer.GetInput(index);

        protected override void NodeCreated(GraphNode node)
        {
            Playable = node;
            // One input suits a list with a single empty place, so a first state can be connected
            // without resizing.
            _mixer = new GraphNode(node.Graph) { InputCount = 1 };
            node.InputCount = 1;
            // Full weight lets the mixed pose through unchanged.
            node.SetInputWeight(0, 1);
            node.Connect(0, _mixer);
        }
    }
}
