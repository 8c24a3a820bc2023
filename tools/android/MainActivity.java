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

    /** Height of the open keyboard in CSS px. 0 if it is closed. */
    private int keyboardHeight = 0;

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        registerPlugin(InstallPermission.class);
        bridgeBuilder.addWebViewListener(new WebViewListener() {
            /**
             * Called when the web view's process was killed, mostly because memory ran out. By default,
             * Android would close the app. This reloads the page instead, as on iPhones.
             */
            @Override
            public boolean onRenderProcessGone(WebView view, RenderProcessGoneDetail detail) {
                recreate();
                return true;
            }
        });
        super.onCreate(savedInstanceState);
        if (savedInstanceState != null) ignoreEarlierAlbumResults();
        // Draw the page behind the system bars on all versions, as Android 15 requires. native/screen.ts adds
        // the margins.
        EdgeToEdge.enable(this);
        // Listen on the web view's parent, because the web view already has a listener of its own.
        ViewGroup content = findViewById(android.R.id.content);
        ViewCompat.setOnApplyWindowInsetsListener(content.getChildAt(0), this::withoutKeyboard);
    }

    /**
     * If Android closed the app while the album was open, it delivers the chosen picture to the new activity.
     * The Camera plugin numbers its requests from 0 again, so it would take that picture for the user's next
     * choice, or crash. The loop covers 100 requests, because the number of the interrupted one is unknown
     * here.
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
     * If several MIME types are accepted, web views set the first one as the intent's type. Many galleries
     * only read that type and would hide the videos. Several types only occur in chats, which accept up to 9
     * photos and videos. Since Android 13, the system's photo picker can show both.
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
     * Web views since version 139 would move the page when the keyboard opens, older ones don't. So no web
     * view is told about the keyboard, and native/keyboard.ts moves the page. Also sends the Keyboard
     * plugin's events that are missing: when an open keyboard changes its height, and on some phones when it
     * closes while another app is visible beside this one.
     */
    private WindowInsetsCompat withoutKeyboard(View parent, WindowInsetsCompat insets) {
        int keyboard = WindowInsetsCompat.Type.ime();
        int height = Math.round(insets.getInsets(keyboard).bottom / getResources().getDisplayMetrics().density);
        // On a phone without a web view, there is no bridge.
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
