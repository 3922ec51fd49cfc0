namespace Engine;

/// <summary>The machines that the game knows.</summary>
public enum RuntimePlatform { Other, Android, IPhone, Windows, WindowsEditor, Mac, MacEditor, WebGL }
