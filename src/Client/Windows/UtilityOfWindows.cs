using System.Globalization;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Client.Windows;

/// <summary>The methods of Utility that need windows or widgets, which Utility itself can't refer to.</summary>
public static class UtilityOfWindows
{
    extension(Utility)
    {
        /// <summary>
        /// Raises all panes of a window by a layer, including hidden ones. Call it only once for each instance, since
        /// the layer is added to their depth.
        /// </summary>
        public static void SetPanelLayer(Node go, PanleLayer layer)
        {
            foreach (var pane in go.All<Pane>())
                pane.Depth += (int)layer;
        }

        /// <summary>The area that a widget covers, in whole pixels of the virtual screen.</summary>
        public static Box GetUIScreenRect(Widget widget)
        {
            var box = widget.BoxOnScreen;
            var corner = Lens.ToCorner(new(box.Left, box.Bottom));
            return new(corner.X, corner.Y, corner.X + (int)box.Width, corner.Y + (int)box.Height);
        }

        /// <summary>Returns a scaled copy of a picture. The caller disposes it.</summary>
        public static SKBitmap ScaleTexture(SKBitmap source, float scaling)
        {
            var width = (int)(source.Width * scaling);
            var height = (int)(source.Height * scaling);
            return source.Resize(source.Info.WithSize(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }

        /// <summary>Reads a whole number above 0. For any other text it shows the player a tip and returns 0.</summary>
        public static uint GetInputValue(string text)
        {
            if (uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var value) && value != 0)
                return value;
            GlobalHallUIMgr.Instance.Tip("Tamsel_ShopTips6", 1.5f);
            return 0;
        }
    }
}
