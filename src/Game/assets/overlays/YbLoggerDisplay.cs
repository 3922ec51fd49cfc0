using System.Text;

namespace Vandrix;

/// <summary>Shows pushed lines on the screen, the newest first, page by page.</summary>
public sealed class YbLoggerDisplay : Singleton<YbLoggerDisplay>
{
    public int PageLineMax = 20, PageMax = 10;

    // In pixels, from the upper left corner.
    public int WindowWidth = 200, WindowHeight = 400, WindowPosX, WindowPosY;

    private Stack<string> mLogStack = new();
    private int mPageIndex;
    private string mOutputString = "";
    private bool mIsPause;

    /// <summary>Lost while the display pauses.</summary>
    public void Print(string aMessage)
    {
        if (!mIsPause) mLogStack.Push(aMessage);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        mLogStack = new Stack<string>(PageLineMax * PageMax);
    }

    protected override void PanelStep()
    {
        Panels.BeginArea(new Rect(WindowPosX, WindowPosY, WindowWidth, WindowHeight));
        Panels.BeginRow();
        if (Panels.Button("prev")) mPageIndex = YbUtility.LimitLoopIndex(0, PageMax - 1, mPageIndex - 1);
        if (Panels.Button("next")) mPageIndex = YbUtility.LimitLoopIndex(0, PageMax - 1, mPageIndex + 1);
        Panels.EndRow();
        if (Panels.Button("pause")) mIsPause = !mIsPause;
        Panels.Box($"{mPageIndex} / {PageMax - 1}");
        if (mLogStack.Count > 0)
        {
            var text = new StringBuilder();
            foreach (string line in mLogStack.Skip(mPageIndex * PageLineMax).Take(PageLineMax)) text.Append(line).Append('\n');
            mOutputString = text.ToString();
        }
        Panels.Box(mOutputString, size: new Vector2(WindowWidth, WindowHeight));
        Panels.EndArea();
    }
}
