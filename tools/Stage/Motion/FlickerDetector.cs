namespace Strikora.Stage;

/// <summary>Finds large areas that flash more than three times in a second, which can cause seizures.</summary>
sealed class FlickerDetector : PictureDetector
{
    const int FramesPerSecond = 60;

    /// <summary>
    /// Width and height in pixels of the thumbnail's blocks whose brightness is compared. In smaller ones, spectators that
    /// the camera passes would count as flashes.
    /// </summary>
    const int BlockSize = 5;
    const int BlocksPerLine = Thumbnail.Width / BlockSize;

    /// <summary>Number of blocks that are too small an area to be dangerous: 3% of the picture.</summary>
    const int MaxBlocks = 17;

    readonly Block[] blocks =
    [
        .. Enumerable.Range(0, BlocksPerLine * Thumbnail.Height / BlockSize).Select(_ => new Block()),
    ];

    public override string FindingKind => "flickers";

    public override void Watch(PictureHistory history)
    {
        int count = 0;
        var sum = Vector2.Zero;
        for (int i = 0; i < blocks.Length; i++)
        {
            var (x, y) = (i % BlocksPerLine * BlockSize, i / BlocksPerLine * BlockSize);
            blocks[i].Watch(history[0].AverageLuminance(x, y, BlockSize), history.FrameNumber);
            if (blocks[i].Flickers)
            {
                count++;
                sum += new Vector2(x, y) + new Vector2(BlockSize / 2f);
            }
        }
        if (count > MaxBlocks)
        {
            var middle = sum / count / new Vector2(Thumbnail.Width, Thumbnail.Height);
            Report(history, middle, count, "a large area flashes more than three times in a second", FramesPerSecond);
        }
    }

    sealed class Block
    {
        /// <summary>Smallest change of a flash, as a fraction of white's luminance.</summary>
        const float MinChange = .1f;

        /// <summary>Changes between luminances above this fraction of white's are harmless.</summary>
        const float MaxDarkerLuminance = .8f;

        /// <summary>Number of changes between bright and dark in more than three flashes.</summary>
        const int MinChanges = 7;

        /// <summary>Numbers of those frames of the last second in which the block began to brighten or darken.</summary>
        readonly Queue<long> changes = new();

        bool isBrightening;

        /// <summary>The highest luminance since the block began to brighten, or the lowest since it began to darken.</summary>
        float extreme = float.MaxValue;

        public bool Flickers => changes.Count >= MinChanges;

        public void Watch(float luminance, long frame)
        {
            float change = isBrightening ? extreme - luminance : luminance - extreme;
            bool isOpposite = change >= MinChange && Math.Min(extreme, luminance) < MaxDarkerLuminance;
            if (isOpposite)
            {
                isBrightening = !isBrightening;
                changes.Enqueue(frame);
            }
            if (isOpposite || change < 0)
            {
                extreme = luminance;
            }
            while (changes.TryPeek(out long first) && first <= frame - FramesPerSecond)
            {
                changes.Dequeue();
            }
        }
    }
}
