using System.Globalization;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Client.Windows;

/// <summary>Small tools of the floor below that touch a window.</summary>
public static class UtilityOfWindows
{
    extension(Utility)
    {
        /// <summary>Lifts a whole window by a layer, hidden panes too. Once for each instance: the layer is added.</summary>
        public static void SetPanelLayer(Node go, PanleLayer layer)
        {
            foreach (var pane in go.All<Pane>())
                pane.Depth += (int)layer;
        }

        /// <summary>What a widget covers, in whole pixels of the virtual screen.</summary>
        public static Box GetUIScreenRect(Widget widget)
        {
            var box = widget.BoxOnScreen;
            var corner = Lens.ToPixels(new(box.Left, box.Bottom));
            return new(corner.X, corner.Y, corner.X + (int)box.Width, corner.Y + (int)box.Height);
        }

        /// <summary>A copy of a picture in another size. The caller disposes it.</summary>
        public static SKBitmap ScaleTexture(SKBitmap source, float scaling) =>
            source.Resize(source.Info.WithSize((int)(source.Width * scaling), (int)(source.Height * scaling)), new SKSamplingOptions(SKFilterMode.Linear));

        /// <summary>A number above 0. For anything else the player gets a tip, and the caller 0.</summary>
        public static uint GetInputValue(string text)
        {
            if (uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var value) && value != 0)
                return value;
            GlobalHallUIMgr.Instance.Tip("Tamsel_ShopTips6", 1.5f);
            return 0;
        }
    }
}
