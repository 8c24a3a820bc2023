import android.content.Intent;
import android.os.Build;
import android.os.Bundle;
import android.provider.MediaStore;
import android.view.View;
import android.view.ViewGroup;
import android.webkit.RenderProcessGoneDetail;
import android.webkit.WebView;
import androidx.activity.EdgeToEdge;
import androidx.activity.result.contract.ActivityResultContracts;
import androidx.core.graphics.Insets;
import androidx.core.view.ViewCompat;
import androidx.core.view.WindowInsetsCompat;
import com.getcapacitor.BridgeActivity;
import com.getcapacitor.WebViewListener;

public class MainActivity extends BridgeActivity {

    /** Of the open keyboard, in the page's px; 0 while there is none. */
    private int keyboardHeight = 0;

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        registerPlugin(InstallPermission.class);
        bridgeBuilder.addWebViewListener(new WebViewListener() {
            /** For want of memory, mostly. Android would end the whole app: so it gets a new page, as on iPhones. */
            @Override
            public boolean onRenderProcessGone(WebView view, RenderProcessGoneDetail detail) {
                recreate();
                return true;
            }
        });
        super.onCreate(savedInstanceState);
        if (savedInstanceState != null) ignoreEarlierAlbumResults();
        // The page lies under the bars of every phone, as Android 15 wants it: older ones would keep it between them.
        // native/screen.ts leaves room.
        EdgeToEdge.enable(this);
        // The web view's parent: on itself, the web view listens already.
        ViewGroup content = findViewById(android.R.id.content);
        ViewCompat.setOnApplyWindowInsetsListener(content.getChildAt(0), this::withoutKeyboard);
    }

    /**
     * If Android has ended the app behind the album, it delivers the chosen picture to the new activity. The Camera
     * plugin numbers its requests from 0 again, so it would take that picture for the user's next choice, or crash.
     * The loop covers 100 requests, because the number of the one that was interrupted is unknown here.
     */
    private void ignoreEarlierAlbumResults() {
        for (int i = 0; i < 100; i++) {
            getActivityResultRegistry().register(
                "cap_activity_rq#" + i,
                new ActivityResultContracts.StartActivityForResult(),
                result -> {}
            );
        }
    }

    /**
     * Many galleries look only at the type, where web views put the first of several: videos would be missing. Several
     * mean photos and videos for a chat, up to 9. Since Android 13 the phone has an album of its own for both.
     */
    @Override
    public void startActivityForResult(Intent intent, int requestCode, Bundle options) {
        String[] types = intent.getStringArrayExtra(Intent.EXTRA_MIME_TYPES);
        if (types != null && types.length > 1) {
            if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
                intent = new Intent(MediaStore.ACTION_PICK_IMAGES).putExtra(MediaStore.EXTRA_PICK_IMAGES_MAX, 9);
            } else {
                intent.setType("*/*");
            }
        }
        super.startActivityForResult(intent, requestCode, options);
    }

    /**
     * Web views from 139 on would move the page for the keyboard, older ones don't: native/keyboard.ts does it for all.
     * The Keyboard plugin says nothing when an open keyboard changes its height, as from letters to digits, nor on some
     * phones when it goes beside another app.
     */
    private WindowInsetsCompat withoutKeyboard(View parent, WindowInsetsCompat insets) {
        int keyboard = WindowInsetsCompat.Type.ime();
        int height = Math.round(insets.getInsets(keyboard).bottom / getResources().getDisplayMetrics().density);
        // A phone without a web view has no bridge to it either.
        if (height != keyboardHeight && getBridge() != null) {
            String event = height > 0 ? "keyboardWillShow" : "keyboardWillHide";
            getBridge().triggerWindowJSEvent(event, "{ 'keyboardHeight': " + height + " }");
        }
        keyboardHeight = height;
        return new WindowInsetsCompat.Builder(insets)
            .setInsets(keyboard, Insets.NONE)
            .setVisible(keyboard, false)
            .build();
    }
}
