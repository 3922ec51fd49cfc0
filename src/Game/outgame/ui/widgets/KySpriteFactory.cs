using System.Collections;

namespace Vandrix;

/// <summary>Loads sprites that ship with the program ahead of their use, one a frame, and keeps them.</summary>
public sealed class KySpriteFactory : Singleton<KySpriteFactory>
{
    private readonly Queue<string> m_generateQueue = [];
    private readonly Dictionary<string, Sprite?> m_spriteDict = [];
    private EReadyState m_readyState;

    public enum EReadyState { Setup, Ready, Running }

    public static bool IsReady() => IsValid && Instance.m_readyState != EReadyState.Setup;

    /// <summary>Whether the sprite is there or will be.</summary>
    public static bool Generate(string aResourcePath)
    {
        if (!IsReady() || string.IsNullOrEmpty(aResourcePath)) return false;
        KySpriteFactory factory = Instance;
        if (factory.m_spriteDict.ContainsKey(aResourcePath) || factory.m_generateQueue.Contains(aResourcePath)) return true;
        factory.m_generateQueue.Enqueue(aResourcePath);
        if (factory.m_readyState == EReadyState.Ready) factory.StartRoutine(factory.Load());
        return true;
    }

    /// <summary>Also for one that does not exist.</summary>
    public static bool IsLoadComplete(string aResourcePath) =>
        IsValid && !string.IsNullOrEmpty(aResourcePath) && Instance.m_spriteDict.ContainsKey(aResourcePath);

    public static Sprite? GetSprite(string aResourcePath) => IsLoadComplete(aResourcePath) ? Instance.m_spriteDict[aResourcePath] : null;

    protected override void CreationStep()
    {
        base.CreationStep();
        m_readyState = EReadyState.Ready;
    }

    /// <summary>What still waits is loaded when it is shown again and the next one is asked for.</summary>
    protected override void DisablingStep()
    {
        if (m_readyState == EReadyState.Running) m_readyState = EReadyState.Ready;
    }

    private IEnumerator Load()
    {
        m_readyState = EReadyState.Running;
        do
        {
            yield return null;
            string path = m_generateQueue.Dequeue();
            m_spriteDict[path] = Resources.Load<Sprite>(path);
        }
        while (m_generateQueue.Count > 0);
        m_readyState = EReadyState.Ready;
    }
}
